// When the button of the three-days kit leaves the HUD.
#pragma once
#include "engine/base/Run.h"

class ThreeDaysRewardController {
 public:
  static ThreeDaysRewardController& Get() { return Run::Get<ThreeDaysRewardController>(); }

  void Init();                 // at the start, and when the player comes back
  void CheckWidgetIsActive();  // hides it once no reward can be taken any more

 private:
  bool _inited = false;
};
