// Where clothes are put together: the player chooses one, then others like it, and sees what they make.
#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Button.h"
#include "equipment/clothes/ClothesItem.h"
#include "equipment/clothes/WearBonusRow.h"

class TopUpgradeWidget : public Component {
 public:
  void SetDefaultState();  // nothing is chosen
  void CardClicked(EquipmentUserDataElement& item);
  void UpgradeClicked();  // merges

  EquipmentUserDataElement* MergeData() const { return chosen.empty() ? nullptr : chosen.front(); }
  Element& MergeButtonRect() const { return ElementOf(*mergeButton); }
  Element& ResultSlotRect() const { return result->Rect(); }

  FIELDS(defaultState, mergeState, mergeButton, mergeImage, readySprite, waitingSprite, slots, third, result,
         wearBonusRow, revenueMaxPrevValue, revenueMinNextValue, wearName, hardReturnText,
         xpProgressBarContainer, xpProgressBar, xpMax, addedLevelsText)

 private:
  bool IsComplete() const;
  void Show();
  void ShowSlots();
  void ShowExperience();

  Ref<Element> defaultState, mergeState, third, hardReturnText, xpProgressBarContainer, xpMax;
  Ref<Button> mergeButton;
  Ref<Picture> mergeImage;
  SpriteRef readySprite, waitingSprite;  // of the button
  std::vector<Ref<ClothesItem>> slots;
  Ref<ClothesItem> result;
  Ref<WearBonusRow> wearBonusRow;
  Ref<Text> revenueMaxPrevValue, revenueMinNextValue, wearName, addedLevelsText;
  Ref<Bar> xpProgressBar;

  std::vector<EquipmentUserDataElement*> chosen;  // the others go into the first
};
