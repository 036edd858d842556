#include "shop/boosts/IncomeBoost.h"

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/level/LevelHelper.h"

double IncomeBoost::Total() {
  double total =
      BoostUserStorage::Get().GetTotalMultiplierBoost() * LevelHelper::Get().GetRevenuePercent() / 100;
  return RoundHalfToEven(total * 100) / 100;
}
std::string IncomeBoost::TotalText() { return fmt::format("x{}", RoundHalfToEven(Total() * 10) / 10); }
int IncomeBoost::DesiredPercent() {
  auto* level = LevelHelper::Get().GetCurrentLevel();
  return level ? level->desiredIncomeBoostPercent : 0;
}
bool IncomeBoost::IsEnough() { return Total() >= (DesiredPercent() + 100) / 100.; }
