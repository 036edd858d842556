// How long a visitor's offer or work still lasts. A ring of the HUD empties meanwhile.
#pragma once
#include <algorithm>

#include "engine/base/Time.h"

struct VisitorTime {
  double end, total;

  static VisitorTime Of(double left, double total) { return {Time::Now() + left, total}; }
  bool IsOver() const { return Time::Now() >= end; }
  float Share() const { return total > 0 ? float(std::clamp((end - Time::Now()) / total, 0., 1.)) : 0; }
};
