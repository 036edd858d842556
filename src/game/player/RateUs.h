#pragma once
#include "engine/base/Upward.h"

struct RateUs : Upward<RateUs> {
  virtual void Init() {}
};
