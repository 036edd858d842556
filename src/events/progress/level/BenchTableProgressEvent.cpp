#include "events/progress/level/BenchTableProgressEvent.h"

#include <algorithm>

#include "engine/base/Time.h"
#include "engine/tasks/Loop.h"
#include "events/progress/bubbles/ProgressEventBenchProductionBubble.h"
#include "events/progress/bubbles/ProgressEventStacksBubble.h"
#include "events/progress/level/BenchProgressEvent.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyStorage.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/Manager.h"
#include "storage/DBHelper.h"

COMPONENT(BenchTableProgressEvent)

void BenchTableProgressEvent::Init(Bench& bench) {
  BenchTable::Init(bench);
  StartRoutine(Produce());
}

BenchProgressEvent& BenchTableProgressEvent::Station() const {
  return dynamic_cast<BenchProgressEvent&>(*myBench);
}

Routine<> BenchTableProgressEvent::Produce() {
  co_await Until([this] { return Station().countOfOpenedTables() > 0; });
  ProgressEventBenchProductionBubble::Show(*this);
  ProgressEventStacksBubble::Show(*this);
  for (begin = Time::Now();; AddStack()) {
    seconds = Station().PrepareOrder();
    co_await Until([this] { return Time::Now() >= begin + seconds; });
    begin += seconds;
    if (CanMakeCycle()) continue;
    hasProduction = true;
    co_await Until([this] { return CanMakeCycle(); });
    hasProduction = isCollected = false;
    begin = Time::Now();
  }
}

bool BenchTableProgressEvent::CanMakeCycle() const {
  return isCollected || Station().IsAutomatedWithManager();
}

float BenchTableProgressEvent::Progress() const {
  return std::clamp(float((Time::Now() - begin) / seconds), 0.f, 1.f);
}

double BenchTableProgressEvent::ProductionValue() const {
  return Station().DishRevenue() * BoostUserStorage::Get().GetTotalMultiplierBoost();
}

void BenchTableProgressEvent::AddStack() {
  double value = ProductionValue();
  DBHelper::AllOrNothing([&] {
    LevelHelper::Get().AddMoney(value);
    ProgressEventStageController::SendGoods(value);
  });
  PutGoods(value);
  if (auto* bubbles = BubbleLayerController::Get()) {
    auto coin = CurrencyStorage::Get().GetSpriteByType(CurrencyType::Soft);
    bubbles->CreateMoneyGetBubble(top, std::move(coin), value, Station().IsAutomatedWithManager());
  }
  Manager::Get()->CheckWorkersEmployees();
}

void BenchTableProgressEvent::PutGoods(double worth) {
  ++goods.count;
  goods.price += worth;
}
Order BenchTableProgressEvent::TakeStacks() { return std::exchange(goods, {}); }
