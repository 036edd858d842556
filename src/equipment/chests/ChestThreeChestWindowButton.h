// A closed gift card. What is in it is drawn, and given, as it opens; the HUD shows it when the card does.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "equipment/rewards/ShopKitSlotElement.h"
#include "game/rewards/GiftCards.h"
#include "game/rewards/WithheldMoney.h"

class ChestThreeChestWindowButton : public Component {
 public:
  Event<> OnCardShown;

  void Init(const ThreeChestData& data);
  bool Clicked() const { return _clicked; }
  void Click(bool force);
  void SetUnClickable() { _clickable = false; }
  void RecalculateSkipTime();  // a boost from another card makes skipped time worth more
  void OnCardShowed();
  void OnRewardClick();
  void OnDestroy() override { ReleaseWithheld(); }

  FIELDS(slot, animator, _chestButton, _rewardButton)
  OPERATIONS(Click, OnCardShowed, OnRewardClick)

 private:
  void Show(const GiftCards::Gift& gift);
  void ShowMoney(double money);
  void ReleaseWithheld();

  Ref<ShopKitSlotElement> slot;
  Ref<Animator> animator;
  Ref<Element> _chestButton, _rewardButton;
  const ThreeChestData* _data = nullptr;
  const ShopKitElement* _selectedElement = nullptr;
  WithheldMoney withheld;
  double _skipMoney = 0;
  float _boosterCount = 0;
  bool _clicked = false, _clickable = true;
};
