#pragma once
#include "engine/tasks/Routine.h"
#include "modules/gameplay_components/IGlobalAppState.h"

class GlobalAppState : public IGlobalAppState {
 public:
  GlobalAppState() { routines.Start(FollowApplication()); }

  Observable<bool>& IsPause() override { return isPause; }
  int Time() override;
  int CheatTime() override;

 private:
  Routine<> FollowApplication();
  void SetPause(bool pause);

  Observable<bool> isPause;
  Subscription resuming;
  Routines routines;
};
