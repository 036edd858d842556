// The sign of a bench: its dish, whether its next level can be paid, and whether it is the dish of the day. A
// tap on it is one on the bench.
#pragma once
#include "engine/ui/Effect.h"
#include "engine/ui/Picture.h"
#include "hud/bubbles/BaseBubble.h"

class Bench;

class BenchIconBubble : public BaseBubble {
 public:
  static void Show(Bench& bench);
  static BenchIconBubble* Of(const Bench& bench);

  void OnClick();
  void OnFrame() override;

  Ref<Element> pin, backOpened, backNotOpened, _hotIcon;  // stations of events need none once installed
  Ref<Picture> _icon, _disabledIcon;
  float disabledIconAlpha = 1;
  Ref<Effect> particleTemplate;
  FIELDS(pin, backOpened, backNotOpened, _hotIcon, _icon, _disabledIcon, disabledIconAlpha, particleTemplate)
  OPERATIONS(OnClick)

 private:
  void Init(Bench& bench);
  void AnimateLevel();

  Ref<Bench> bench;
  int _prevBenchLvl = 0;
  double _lastTimeAnimate = -1;
};
