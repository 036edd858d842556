#pragma once
#include "engine/base/Upward.h"

struct ThreeDaysWidget : Upward<ThreeDaysWidget> {
  virtual void Hide() {}  // for good
};
