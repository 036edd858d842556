// An upgrade of the level: what it does, its price, and the small gifts that come along.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/restaurants/UpgradeStorage.h"
#include "hud/buttons/BuyForCurrencyButton.h"

class UpgradeRow : public Component {
 public:
  void Init(const UpgradeData& data);
  void SetButtonState(bool canPay);
  double Price() const { return price; }  // in coins, with what the player wears
  BuyForCurrencyButton& PriceButton() const { return *btn; }
  Vector2 ButtonPlace() const;  // on the canvas

  void OnEnable() override { StartRoutine(FollowBonusReward()); }

  Ref<Element> TutorialRect;
  FIELDS(upgradeIcon, icon, title, description, btn, bonusGO, bonusRewardContainer, bonusRow, TutorialRect)

 private:
  void InitBonusReward();
  Routine<> FollowBonusReward();

  Ref<Picture> upgradeIcon, icon;
  Ref<Text> title, description;
  Ref<BuyForCurrencyButton> btn;
  Ref<Element> bonusGO, bonusRewardContainer;
  std::string bonusRow = "bonusChip";  // its template
  double price = 0;
};
