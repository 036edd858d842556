// Fires as long as a finger stays on the button, faster and faster. Its press stands on the class's line:
//
//   button primary
//     RepeatButton press=Feed
#pragma once
#include "engine/ui/Button.h"

class RepeatButton : public Component {
 public:
  Event<> clicked;  // for code that listens, besides the press

  bool IsPointDown() const { return isPointDown; }
  void ResetPointedDown() { isPointDown = false; }

  void OnCreate() override;
  void OnFrame() override;
  void OnDisable() override { Release(); }

  std::string press;
  float step = 0.1f;          // by which each pause is shorter than the one before,
  float maxDelayTime = 0.1f;  // until it is as short as this; then it hardly waits at all
  float startDelayTime = 0.4f;
  FIELDS(press, step, maxDelayTime, startDelayTime)

 private:
  void Press();
  void Release();

  bool isPointDown = false;
  double _lastTime = 0;
  float _currentDelay = 0;
};
