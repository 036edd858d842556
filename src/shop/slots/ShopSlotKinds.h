// Slots that show more than the usual ones.
#pragma once
#include "engine/ui/Puppet.h"
#include "equipment/rewards/RewardViews.h"
#include "shop/slots/ShopSlotItem.h"

// Cards tell what is in the kit.
class ShopSlotKitItem : public ShopSlotItem {
 public:
  FIELDS(slotsContainer, slotPrefab)

 private:
  static constexpr size_t MAX_SLOTS_COUNT = 4;
  using Card = ShopWindowBannerSlotRewardView;

  ColourIds ColoursOfKind() const override;
  bool ExistLimit() const override {
    return _slotData->purchaseLimit > 1;
  }  // what is sold once needs no counter
  void ShowContent() override;
  void OnRewardAction() override;
  void ShowCard(size_t index, const ShopKitElement& element);

  Ref<Element> slotsContainer;
  Ref<Card> slotPrefab;  // the first card
  std::vector<Ref<Card>> _currentSlots;
};

class BigKitSlotWithOneImage : public ShopSlotItem {
 public:
  FIELDS(animatedParts, buttonTextGO, buttonText)

 private:
  std::string TitleText() const override;
  void ShowContent() override;

  Ref<Puppet> animatedParts;  // in place of a still picture
  Ref<Picture> buttonTextGO;  // says something in place of the price
  Ref<Text> buttonText;
};

// Free, but not for a while after it was taken.
class ShopSlotFreeWithTimer : public ShopSlotItem {
 public:
  FIELDS(timer, timerGO)

 private:
  void ShowContent() override;
  void Tick() override;

  Ref<Text> timer;
  Ref<Element> timerGO;
};

class ShopSlotMoneyBox : public ShopSlotItem {
 public:
  FIELDS(moneyBoxContainer)
  OPERATIONS(OpenMoneyBox)

 private:
  void ShowContent() override;
  void OpenMoneyBox();

  Ref<Element> moneyBoxContainer;
};
