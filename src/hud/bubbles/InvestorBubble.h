// What an investor offers: what the restaurant earns in some time, now and then a bonus, and tokens of the
// season's event. A tap answers him.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "hud/bubbles/BaseBubble.h"

class Investor;

class InvestorBubble : public BaseBubble {
 public:
  static void Show(Investor& investor);  // as long as he waits

  void Click();
  void OnEnable() override {
    BaseBubble::OnEnable();
    StartRoutine(Refresh());
  }

  Ref<Text> _softCount;
  Ref<Element> _bonusHolder, _bonusGo;
  Ref<Text> _bonusCount;
  Ref<Picture> _bonusIcon;
  Ref<Element> secondaryEventTokenGo;
  Ref<Text> secondaryEventTokenCount;
  Ref<Picture> secondaryEventTokenIcon;
  FIELDS(_softCount, _bonusHolder, _bonusGo, _bonusCount, _bonusIcon, secondaryEventTokenGo,
         secondaryEventTokenCount, secondaryEventTokenIcon)
  OPERATIONS(Click)

 private:
  Routine<> Refresh();
  void SetRevenue();
  bool ShowBonus();
  bool ShowEventToken();
};
