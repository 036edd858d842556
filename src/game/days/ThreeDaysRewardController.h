// The gift basket: each of its gifts comes back some time after it was taken, until three days have passed
// since the very first. Who has taken none by the fourth restaurant no longer gets one.
#pragma once
#include "engine/base/Run.h"

struct ThreeDaysRewardData;

class ThreeDaysRewardController {
 public:
  static ThreeDaysRewardController& Get() { return Run::Get<ThreeDaysRewardController>(); }

  void Init();                            // at the start, and when the player comes back
  void CheckWidgetIsActive();             // notices when no gift can be taken any more
  bool IsOver() const { return isOver; }  // the basket leaves the HUD for good

  static int EndTime();  // no gift that comes back later can be taken
  static bool IsAnyReady();
  static bool Take(const ThreeDaysRewardData& gift);  // false: its time has not come

 private:
  bool _inited = false, isOver = false;
};
