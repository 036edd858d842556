// How a reward's kind looks inside a tile (ARewardView). They differ in what they do to the tile's frame and
// count.
#pragma once
#include "equipment/rewards/ARewardView.h"

class RewardState : public Component {
 public:
  SHARED_FIELDS(Component, icon)

 protected:
  Ref<Picture> icon;
};

// Money
class CurrencyRewardView : public RewardState {
 public:
  void Init(const CurrencyReward& reward, ARewardView& tile);
};
class CurrencyNonColorableRewardView : public RewardState {
 public:
  void Init(const CurrencyReward& reward, ARewardView& tile);
};
class OfferWindowCurrencyRewardView : public RewardState {
 public:
  void Init(const CurrencyReward& reward, ARewardView& tile);
};
class ShopWindowBannerSlotCurrencyRewardView : public RewardState {
 public:
  void Init(const CurrencyReward& reward, ARewardView& tile);
};
class CurrencySimpleRewardView : public RewardState {
 public:
  void Init(const CurrencyReward& reward, ARewardView& tile);
};
class ProgressEventStageCurrencyRewardView : public RewardState {
 public:
  void Init(const CurrencyReward& reward, ARewardView& tile);
};

// Clothes
class EquipmentState : public RewardState {
 public:
  SHARED_FIELDS(RewardState, leftCornerBackground, leftCornerIcon, gradeNumber, rightCorner,
                rightCornerBackground, rightCornerText)

 protected:
  void ShowItem(const EquipmentReward& reward);
  void ColourCorners(Colour colour);

  Ref<Picture> leftCornerBackground, leftCornerIcon, rightCornerBackground;
  Ref<Element> rightCorner;
  Ref<Text> gradeNumber, rightCornerText;
};
class EquipmentSimpleRewardView : public EquipmentState {
 public:
  void Init(const EquipmentReward& reward, ARewardView& tile);
};
class ChestWindowEquipmentRewardView : public EquipmentSimpleRewardView {
 public:
  void Init(const EquipmentReward& reward, ARewardView& tile);
  FIELDS(levelText, temporaryBackground)

 private:
  Ref<Text> levelText;
  Ref<Picture> temporaryBackground;
};
class OfferEquipmentRewardView : public EquipmentSimpleRewardView {
 public:
  void Init(const EquipmentReward& reward, ARewardView& tile);
};
class SecondaryEventEquipmentRewardView : public EquipmentState {  // has a frame of its own
 public:
  void Init(const EquipmentReward& reward, ARewardView& tile);
  FIELDS(background, innerOutline, outerOutline)

 private:
  Ref<Picture> background, innerOutline, outerOutline;
};
class ProgressEventStageEquipmentRewardView : public EquipmentState {
 public:
  void Init(const EquipmentReward& reward, ARewardView&) { ShowItem(reward); }
  void SetDefaultColors(const EquipmentReward& reward, ARewardView& tile);
  void SetCompletedColors(ARewardView& tile);
  FIELDS(outlineCompletedColor, backgroundCompletedColor)

 private:
  Colour outlineCompletedColor, backgroundCompletedColor;
};

// Chests
class ChestSimpleRewardView : public RewardState {
 public:
  void Init(const ChestReward& reward, ARewardView& tile);
};
class ShopWindowBannerSlotChestRewardView : public RewardState {
 public:
  void Init(const ChestReward& reward, ARewardView& tile);
};
class ProgressEventStageChestRewardView : public ShopWindowBannerSlotChestRewardView {};
class ChestRewardView : public ShopWindowBannerSlotChestRewardView {
 public:
  void Init(const ChestReward& reward, ARewardView& tile);
};

// Boosts
class BoosterSimpleRewardView : public RewardState {
 public:
  void Init(const BoosterReward& reward, ARewardView& tile);
};
class BoosterRewardView : public RewardState {
 public:
  void Init(const BoosterReward& reward, ARewardView& tile);
};
class ProgressEventStageBoosterRewardView : public RewardState {
 public:
  void Init(const BoosterReward& reward, ARewardView& tile);
};

// Cards of an event's managers
class OfferWindowManagerCardRewardView : public RewardState {
 public:
  void Init(const ManagerCardReward& reward, ARewardView& tile);
  SHARED_FIELDS(RewardState, specializationImage, specializationText, titleImage)

 protected:
  Ref<Picture> specializationImage, titleImage;
  Ref<Text> specializationText;
};
class ChestWindowManagerCardRewardView : public OfferWindowManagerCardRewardView {
 public:
  // And how far the manager has come with them.
  void Init(const ManagerCardReward& reward, ARewardView& tile);
  FIELDS(levelText, progressText, fillImage, cardIcon, upgradeReadyPin)

 private:
  Ref<Text> levelText, progressText;
  Ref<Picture> fillImage, cardIcon;
  Ref<Element> upgradeReadyPin;
};
class ShopWindowBannerSlotManagerCardRewardView : public RewardState {
 public:
  void Init(const ManagerCardReward& reward, ARewardView& tile);
};

// Uniforms
class SkinSimpleRewardView : public RewardState {
 public:
  void Init(const SkinReward& reward, ARewardView& tile);
};
