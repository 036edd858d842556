#pragma once
#include <cstdint>

#include "engine/base/Upward.h"

enum class EBenchRevenueConditionType : uint8_t { Any, Auto };  // Auto: only benches that work by themselves

// What the rules ask of the level's benches, and tell those who buy by themselves.
struct LevelBenches : Upward<LevelBenches> {
  virtual double GetTotalSumPerSecond(EBenchRevenueConditionType) { return 0; }
  virtual double GetTotalSumPerSecondWithBaseCookTime() { return 0; }
};

struct AutoPlay : Upward<AutoPlay> {
  virtual void UpdateMoney() {}  // there is more, or less, soft money
};
