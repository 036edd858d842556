#include "quests/LevelQuestEvents.h"

#include "game/base/StartsWith.h"
#include "game/events/ActionController.h"
#include "game/quests/QuestController.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/Order.h"
#include "level/benches/Bench.h"
#include "level/moving/CarCustomer.h"

STARTS_WITH(Records, LevelQuestEvents::Get())

using enum QuestType;

static void Register(QuestType type, int index = 0, double value = 1) {
  QuestController::Get().RegisterEvent(type, index, value);
}

static void CheckTasksOfEvent(const Manager& manager) {
  ActionController::BenchLevels levels;
  for (auto& bench : manager.benches) levels[bench->Id()] = bench->Lvl();
  ActionController::Get().CheckQuests(levels);
}

static void RegisterLevel(Bench& bench) {
  Register(UpgradeBench, bench.MyIndex());
  Register(UpgradeBenchToLevel, bench.MyIndex(), bench.Lvl());
  CheckTasksOfEvent(*Manager::Get());
}

LevelQuestEvents::LevelQuestEvents() {
  auto& news = LevelNews::Get();
  news.levelOpened.Subscribe(this, CheckTasksOfEvent);
  news.benchInstalled.Subscribe(this, RegisterLevel);
  news.benchUpgraded.Subscribe(this, RegisterLevel);
  news.benchBoxOpened.Subscribe(this, [](Bench& bench) { Register(InstallBench, bench.MyIndex()); });
  news.upgradeBought.Subscribe(this, [](const UpgradeData&) { Register(UpgradeAnyUpgrades); });
  news.workerHired.Subscribe(this, [](Worker&) { Register(HireWorkers); });
  news.staffHired.Subscribe(this, [] { Register(HireAdWorker); });
  news.dishSold.Subscribe(this, [](const Order& dish) { Register(SellGoodsOfBench, dish.bench->MyIndex()); });
  news.customerServed.Subscribe(this, [](Customer& customer) {
    Register(dynamic_cast<CarCustomer*>(&customer) ? ExecuteCarOrders : ExecuteOrders);
  });
  news.tipsTaken.Subscribe(this, [](Tips&) { Register(TakeTips); });
}
