#include "game/level/TipsHelper.h"

#include <algorithm>
#include <cmath>

#include "game/base/RandomHelper.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"

static double IncomePerSecond() {
  auto& benches = LevelBenches::Get();
  return FeaturesDisablingStorage::Get().IsTipsWithBaseCookTimeEnabled()
             ? benches.GetTotalSumPerSecondWithBaseCookTime()
             : benches.GetTotalSumPerSecond(EBenchRevenueConditionType::Any);
}

double TipsHelper::GetTipsValue() {
  auto& events = EventScheduleController::Get();
  if (events.IsStoryMod()) {
    auto* city = events.CurrentEventCityData();
    return RandomHelper::Next(city->minTips, city->maxTips);
  }
  constexpr double kAlways = 30;
  auto& level = LevelHelper::Get();
  double relic = std::max(RelicHelper::GetValue(RelicType::TipsValue), 1.0);
  double share = relic * IncomePerSecond() * level.GetCurrentLevelTipsKoef();
  double boost = BoostUserStorage::Get().GetTotalMultiplierBoost();
  double tip = std::max(std::trunc(boost * (level.GetRevenuePercent() / 100 * share)), 1.0) + kAlways;
  double bonus = EquipmentHelper::GetWornBonus(EquipmentBonusTypes::BiggerTipsChance);
  return std::floor(tip * (1 + bonus));
}

CurrencyType TipsHelper::GetTipsCurrency() {
  return EventScheduleController::Get().IsStoryMod() ? CurrencyType::EventToken : CurrencyType::Soft;
}
const std::string& TipsHelper::GetTipsPrefab() {
  return CurrencyStorage::Get().GetTipsPrefabByID(GetTipsCurrency());
}
