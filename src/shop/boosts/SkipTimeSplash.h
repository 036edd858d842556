// Hours have passed in a blink: shows what the restaurant earned, then lets it fly to the balance.
#pragma once
#include "engine/ui/Text.h"
#include "equipment/rewards/WithheldMoney.h"

class SkipTimeSplash : public Component {
 public:
  static void Show(double money);  // which the player has been given

  void PlayCurrencyAnimation();
  void OnAnimationEnd() { Owner().Destroy(); }
  void OnDestroy() override { withheld.Release(); }

  FIELDS(moneyCount, animationStartPosition)
  OPERATIONS(PlayCurrencyAnimation, OnAnimationEnd)

 private:
  Ref<Text> moneyCount;
  Ref<Element> animationStartPosition;
  WithheldMoney withheld;
};
