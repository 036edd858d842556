#pragma once
#include "events/seasonal/ASecondaryEventWindow.h"

class SecondaryEventGiftRewardSlot;

// More presents of the seasonal event, each from a certain level on.
class SecondaryEventGiftsWindow : public GameWindow<SecondaryEventGiftsWindow, ASecondaryEventWindow> {
 public:
  static Task<> ShowAsync(const SecondaryEventScheduleData& schedule, WindowPriority priority);

  FIELDS(headerContainer, currentLevelText, currentLevelValueText, timerText, giftsGrid, giftSlotPrefab)

 private:
  void PreInit() override;
  void UpdateUI() override;
  void Tick() override;

  Ref<Element> headerContainer, giftsGrid;
  Ref<Text> currentLevelText, currentLevelValueText, timerText;
  std::string giftSlotPrefab;
  std::vector<Ref<SecondaryEventGiftRewardSlot>> gifts;
};
