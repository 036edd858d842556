#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"
#include "game/prizes/Rewards.h"
#include "game/shop/ShopSlotDataStorage.h"

// A prize, from a level on. It is taken, earned with a video, or bought: with a shop slot for real money.
struct SecondaryEventRewardData : BaseData {
  ShopSlotType slotType = ShopSlotType::Inapp;
  int price = 0;
  int shopSlotId = 0;
  virtual int Level() const = 0;
};

struct SecondaryEventProgressData : SecondaryEventRewardData {
  static constexpr TableNames kNames{};
  int level = 0;
  int tokensToNextLevel = 0;
  int rewardId = 0;
  FIELDS(id, level, tokensToNextLevel, slotType, rewardId, price, shopSlotId)
  int Level() const override { return level; }
};

struct SecondaryEventGiftData : SecondaryEventRewardData {
  static constexpr TableNames kNames{};
  int requiredLevel = 0;
  Rewards rewards;
  FIELDS(id, requiredLevel, rewards, slotType, price, shopSlotId)
  int Level() const override { return requiredLevel; }
};

// Something to feed and look after besides the restaurant, such as a cat.
struct SecondaryEventData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/SecondaryEventData", "animalStorage"};
  int adTokenCount = 0;
  int questTokenCount = 0;
  int upgradeTokenCount = 0;
  std::string background;
  int secondaryEventName = 0;
  int description = 0;
  std::string infoImage;
  std::string secondaryEventTokenIcon;
  std::string levelIconDisabled;
  std::string levelIconEnabled;
  std::string levelIconMask;
  std::string eventIcon;
  std::string giftIcon;
  std::string giftWindowHeaderPrefab;
  std::vector<SecondaryEventProgressData> progressData;
  std::vector<SecondaryEventGiftData> giftData;
  int namePanelColorId = 0;
  int interactButtonLocalizationId = 0;
  int timerPanelColorId = 0;
  int timerPanelTextColorId = 0;
  int remainingTimerPanelColorId = 0;
  int remainingTimerPanelTextColorId = 0;
  int currentLevelTextLocalizationId = 0;
  int needMoreTokenTitleTextLocalizationId = 0;
  int needMoreTokenDescriptionTextLocalizationId = 0;
  int backgroundColorId = 0;
  std::string tileImage;
  std::string animatedPrefab;
  int eventInfoBackgroundColorId = 0;
  int eventInfoTitleColorId = 0;
  std::string threeStepInfoSprite1;
  std::string threeStepInfoSprite2;
  std::string threeStepInfoSprite3;
  int threeStepInfoTitleLocalization = 0;
  int threeStepInfoLocalization1 = 0;
  int threeStepInfoLocalization2 = 0;
  int threeStepInfoLocalization3 = 0;
  int allRewardsClaimedLocalizationId = 0;
  int hudIconBackgroundColorId = 0;
  int hudIconTokenBackgroundColorId = 0;
  FIELDS(id, adTokenCount, questTokenCount, upgradeTokenCount, background, secondaryEventName, description,
         infoImage, secondaryEventTokenIcon, levelIconDisabled, levelIconEnabled, levelIconMask, eventIcon,
         giftIcon, giftWindowHeaderPrefab, progressData, giftData, namePanelColorId,
         interactButtonLocalizationId, timerPanelColorId, timerPanelTextColorId, remainingTimerPanelColorId,
         remainingTimerPanelTextColorId, currentLevelTextLocalizationId, needMoreTokenTitleTextLocalizationId,
         needMoreTokenDescriptionTextLocalizationId, backgroundColorId, tileImage, animatedPrefab,
         eventInfoBackgroundColorId, eventInfoTitleColorId, threeStepInfoSprite1, threeStepInfoSprite2,
         threeStepInfoSprite3, threeStepInfoTitleLocalization, threeStepInfoLocalization1,
         threeStepInfoLocalization2, threeStepInfoLocalization3, allRewardsClaimedLocalizationId,
         hudIconBackgroundColorId, hudIconTokenBackgroundColorId)

  void OnDeSerealized() override;
};

class SecondaryEventStorage : public BaseDataStorage<SecondaryEventData> {
 public:
  static SecondaryEventStorage& Get();
};

enum class SecondaryEventType { Filling = 1 };

struct SecondaryEventScheduleData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/SecondaryEventsScheduleData",
                                     "secondaryEventsScheduleStorage"};
  std::string startTimeDate;
  std::string endTimeDate;
  int timeToClaimRewards = 0;  // seconds after the end
  SecondaryEventType eventType{};
  int eventItemId = 0;
  FIELDS(id, startTimeDate, endTimeDate, timeToClaimRewards, eventType, eventItemId)

  void OnDeSerealized() override;
  int StartTime() const { return startTime; }
  int EndTime() const { return endTime; }

 private:
  int startTime = 0, endTime = 0;
};

class SecondaryEventsScheduleStorage : public BaseDataStorage<SecondaryEventScheduleData> {
 public:
  static SecondaryEventsScheduleStorage& Get();

 private:
  void OnChanged() override;
};
