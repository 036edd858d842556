// Hours have passed in a blink: shows how many, and what the restaurant earned. That then flies to the
// balance.
#pragma once
#include "engine/ui/Text.h"
#include "game/rewards/WithheldMoney.h"

class SkipTimeSplash : public Component {
 public:
  static void Show(int seconds, double money);  // which the player has been given

  void PlayCurrencyAnimation();
  void OnAnimationEnd() { Owner().Destroy(); }
  void OnDestroy() override { withheld.Release(); }

  FIELDS(skippedTime, moneyCount, animationStartPosition)
  OPERATIONS(PlayCurrencyAnimation, OnAnimationEnd)

 private:
  Ref<Text> skippedTime, moneyCount;
  Ref<Element> animationStartPosition;
  WithheldMoney withheld;
};
