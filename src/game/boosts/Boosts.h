#pragma once
#include "engine/base/Upward.h"

struct Boosts : Upward<Boosts> {
  virtual bool IsAdBoostActive() { return false; }
  virtual double ADRevenue() { return 0; }
};
