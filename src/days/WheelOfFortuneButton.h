// Opens the wheel of fortune. Below it stands what can be spun now: a free spin, some for videos, or the time
// until there is one; nothing as long as the restaurant earns nothing. In events with stations it opens when
// the first of them works by itself.
#pragma once
#include "advertising/AdButton.h"
#include "hud/buttons/HudConditionButton.h"
#include "hud/buttons/LockedButton.h"

class WheelOfFortuneButton : public HudConditionButton {
 public:
  void CheckButtonLock() override;
  std::string GetConditionText() override;
  void OnCreate() override;

  FIELDS(_pin, _myLockedButton, _timerContainer, _freeState, _availableState, _coolDownState, _skipAdState,
         _watchCountTexts, _coolDownTimer)
  OPERATIONS(Click)

 private:
  void OnTick();
  void SetCurrentState(bool hasFree);
  void Click();

  Ref<Element> _pin, _timerContainer, _freeState, _availableState, _coolDownState, _skipAdState;
  Ref<LockedButton> _myLockedButton;
  std::vector<Ref<Text>> _watchCountTexts;
  Ref<Text> _coolDownTimer;
  bool waitsForStation = false;
};
