#include "events/progress/level/ProgressEventManager.h"

#include "engine/tasks/Loop.h"
#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/level/BenchTableProgressEvent.h"
#include "events/progress/level/ProgressEventChestStageView.h"
#include "events/progress/level/ProgressEventContributionPoint.h"
#include "events/progress/level/ProgressEventInvestorView.h"
#include "events/progress/level/ProgressEventManagerView.h"
#include "events/progress/level/ProgressEventWorker.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/restaurants/UpgradeStorage.h"
#include "level/ClickManager.h"
#include "level/benches/UpgradeManager.h"
#include "level/people/Customer.h"
#include "ui/messages/StepsInfoWindow.h"

COMPONENT(ProgressEventManager)

static BenchProgressEvent& Station(const Ref<Bench>& bench) {
  return dynamic_cast<BenchProgressEvent&>(*bench);
}

void ProgressEventManager::Init() {
  Manager::Init();
  auto& plan = scene->Plan();
  Owner().AddChild("treasure").Add<ProgressEventContributionPoint>().Place(*plan.treasure);
  stages = &Owner().AddChild("stages").Add<ProgressEventChestStageView>();
  stages->Place(*scene);
  investor = &Owner().AddChild("eventInvestor").Add<ProgressEventInvestorView>();
  investor->Place(*scene, GetBenchWithIndex(1));
  for (auto& bench : benches) {
    if (bench->plan.manager)
      PlaceManager(bench->Data().localManagerId, *bench->plan.manager, &Station(bench));
  }
  for (auto& helper : plan.managers) PlaceManager(helper.id, helper.at, nullptr);
  BringBackGoods();
}

// What was on its way to the treasure when the player left lies at the first station.
void ProgressEventManager::BringBackGoods() {
  double worth = ProgressEventUserStorage::Get().GetData().GoodsUnderWay();
  if (worth >= 1 && !openedBenches.empty()) Station(openedBenches.front()).Table().PutGoods(worth);
}

void ProgressEventManager::PlaceManager(int id, const Spot& spot, BenchProgressEvent* station) {
  auto& view = Owner().AddChild("manager").Add<ProgressEventManagerView>();
  managers.push_back(&view);
  view.Place(*scene, id, spot, station);
}

// The first visit ends with the help.
Routine<> ProgressEventManager::PlayStartAnimation() {
  constexpr int kTitle = 750;
  co_await Manager::PlayStartAnimation();
  co_await Until([] { return !ClickManager::Get()->Disabled; });
  FourStepInfoWindow::ShowAsync(kTitle,
                                {{{"HelpWindows/ic_mine_tutorial_1.png", 1608},
                                  {"HelpWindows/ic_mine_tutorial_2.png", 1609},
                                  {"HelpWindows/ic_mine_tutorial_3.png", 1610},
                                  {"HelpWindows/ic_mine_tutorial_4.png", 1611}}},
                                {}, WindowPriority::FromClick)
      .Forget();
}

// Orders

void ProgressEventManager::RegisterFreeCustomer(Customer& customer) { MakeOrder(customer); }

void ProgressEventManager::MakeOrder(Customer& customer) {
  freeCustomers.push_back(&customer);
  OfferOrders();
}

// Who finds all stations ordered waits until one is free. The first guest brings the money for a station,
// which may be bought at once.
void ProgressEventManager::OfferOrders() {
  if (std::exchange(isOffering, true)) return;
  AtEnd done([this] { isOffering = false; });
  while (!freeCustomers.empty()) {
    auto* bench = FindBenchWithoutOrder();
    if (!bench) break;
    auto customer = freeCustomers.front();
    freeCustomers.erase(freeCustomers.begin());
    waitingOrders.push_back({.bench = bench, .customer = customer});
    customer->TakeOrder(waitingOrders.back());
  }
  CheckWorkersEmployees();
}

Bench* ProgressEventManager::FindBenchWithoutOrder() {
  if (openedBenches.empty()) return &FirstBench();
  auto isOrdered = [this](auto& bench) {
    return std::ranges::any_of(waitingOrders, [&](auto& order) { return order.bench == bench; });
  };
  auto found = std::ranges::find_if_not(openedBenches, isOrdered);
  return found == openedBenches.end() ? nullptr : found->Get();
}

void ProgressEventManager::RemoveOrder(const Customer& customer) {
  std::erase_if(waitingOrders, [&](auto& order) { return order.customer.Get() == &customer; });
  OfferOrders();
}

bool ProgressEventManager::TryPrepareOrder(Worker& worker) {
  for (auto& order : waitingOrders) {
    auto& station = Station(order.bench);
    if (station.myWorker.Get() != &worker) continue;
    auto* table = station.GetFreeTable();
    if (!table) continue;
    order.worker = &worker;
    std::erase(freeWorkers, Ref(&worker));
    worker.PrepareOrder(order.Clone(), *table);
    return true;
  }
  return false;
}

// Stations and their cooks

void ProgressEventManager::RegisterNewWorker(Worker& worker) {
  Manager::RegisterNewWorker(worker);
  UpdateConnectedBenches();
}

void ProgressEventManager::UpdateConnectedBenches() {
  for (auto& bench : openedBenches) {
    if (Station(bench).myWorker) continue;
    for (auto& worker : workers) {
      auto* cook = dynamic_cast<ProgressEventWorker*>(worker.Get());
      if (!cook || cook->myBench || !cook->Can(InteractionType::InteractAsCook)) continue;
      cook->Serve(Station(bench));
      break;
    }
  }
  CheckWorkersEmployees();
}

void ProgressEventManager::AddBench(Bench& bench, bool fromSave) {
  Manager::AddBench(bench, fromSave);
  UpdateConnectedBenches();
  if (fromSave) return;
  if (openedBenches.size() > 1) GiveUpgrades();
  OfferOrders();
}

// Each further station brings two of the level's upgrades along, but no second table and nobody else to work.
void ProgressEventManager::GiveUpgrades() {
  constexpr int kMost = 2;
  int given = 0;
  bool hasTable = false, hasStaff = false;
  for (int id : LevelHelper::Get().GetCurrentLevel()->upgrades) {
    auto* upgrade = UpgradeStorage::Get().GetObjectByID(id);
    if (!upgrade || UpgradeManager::Get().HasUpgrade(id)) continue;
    bool isTable = upgrade->upgradeType == UpgradeType::AddTable;
    bool isStaff =
        upgrade->upgradeType == UpgradeType::AddCook || upgrade->upgradeType == UpgradeType::AddWaiter;
    if ((isTable && std::exchange(hasTable, true)) || (isStaff && std::exchange(hasStaff, true))) continue;
    UpgradeManager::Get().Upgrade(*upgrade);
    if (++given == kMost) return;
  }
}

// Income

double ProgressEventManager::GetTotalSumPerSecond(EBenchRevenueConditionType condition) {
  if (condition == EBenchRevenueConditionType::Any) return Manager::GetTotalSumPerSecond(condition);
  double sum = 0;
  for (auto& bench : openedBenches) {
    if (Station(bench).IsAutomatedWithManager()) sum += GetTotalSumFromBenchPerSecond(bench->Id());
  }
  return sum;
}

bool ProgressEventManager::HasAnyAutomatedBench() const {
  return std::ranges::any_of(openedBenches,
                             [](auto& bench) { return Station(bench).IsAutomatedWithManager(); });
}
