#pragma once
#include "engine/base/Observable.h"

struct IGlobalAppState {
  virtual ~IGlobalAppState() = default;
  virtual Observable<bool>& IsPause() = 0;  // the player is away
  virtual int Time() = 0;                   // by the backend's clock, in seconds since 1970
  virtual int CheatTime() = 0;              // how much of it is made up
};
