#include "level/Manager.h"

#include "engine/base/Log.h"
#include "engine/tasks/Loop.h"
#include "game/base/SettingsStorage.h"
#include "game/benches/DishOfTheDayUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/level/TipsHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicHelper.h"
#include "level/ClickManager.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"
#include "level/people/Customer.h"
#include "level/people/CustomerSpawner.h"
#include "level/people/PlayerWorker.h"
#include "level/people/WorkerSpawner.h"
#include "level/tables/PickupTable.h"
#include "level/tables/Table.h"
#include "level/visitors/StaffWorker.h"
#include "ui/WindowController.h"

COMPONENT(Manager)

using enum InteractionType;

static Ref<Manager>& Current() { return Run::Get<Ref<Manager>>(); }

Manager* Manager::Get() { return Current().Get(); }
void Manager::OnCreate() { Current() = this; }

void Manager::Init() {
  std::ranges::sort(benches, {}, [](auto& bench) { return bench->InstallPrice(); });
  for (size_t i = 0; i < benches.size(); ++i) benches[i]->Init(*this, int(i));
  for (auto& table : tables) {
    if (table->IsOpened()) SeatsToFill(0) += int(table->chairs.size());
  }
  for (auto& spawner : workerSpawners) spawner->SpawnPlayer();
  if (auto* level = LevelHelper::Get().GetCurrentLevel()) {
    for (int i = 0; i < level->cookerCount; ++i) SpawnWorker(WorkerSpawnerType::cook, true);
    for (int i = 0; i < level->waiterCount; ++i) SpawnWorker(WorkerSpawnerType::waiter, true);
  }
  StartRoutine(SpawnerLoop());
}

void Manager::TryPlayStartAnimation() {
  if (scene->Plan().camera.tour.size() == 2) StartRoutine(PlayStartAnimation());
}

// The camera sets out under the windows, and goes on to the other end once they are closed.
Routine<> Manager::PlayStartAnimation() {
  constexpr double kPause = 1.5;
  auto& tour = scene->Plan().camera.tour;
  auto& camera = *ClickManager::Get();
  camera.TryMoveCameraToObject(LevelScene::ToWorld(tour.front()));
  co_await Until([] { return !WindowController::Get().AnyWindowIsOpened(); });
  camera.StopAutoMove();
  AtEnd enable([] { LevelController::Get().EnableView(); });
  LevelController::Get().DisableView();
  co_await Seconds(kPause);
  co_await camera.ShowPlace(LevelScene::ToWorld(tour.back()));
}

void Manager::RemoveAllWorkersAndClients() {
  for (auto& customer : std::vector(customers)) customer->Owner().Destroy();
  for (auto& worker : std::vector(workers)) worker->Owner().Destroy();
}
void Manager::ClearBenches() {
  for (auto& bench : benches) bench->Clear();
}

// Guests

int& Manager::SeatsToFill(int spawnerIndex) {
  seatsToFill.resize(std::max(seatsToFill.size(), size_t(spawnerIndex + 1)));
  return seatsToFill[size_t(spawnerIndex)];
}

Routine<> Manager::SpawnerLoop() {
  co_await Until([this] { return PlayerUserStorage::Get().IsLicenseAccepted() && CanSpawnCustomers; });
  for (;; co_await Seconds(0.9)) {
    if (SeatsToFill(0) > 0) SpawnCustomer(0);
  }
}

void Manager::SpawnCustomer(int spawnerIndex) {
  auto& chair = *GetFreeChairForCustomer();
  auto& customer = customerSpawners[size_t(spawnerIndex)]->SpawnCustomer(*this, chair);
  customer.TakeASeat(chair);
  --SeatsToFill(spawnerIndex);
  customers.push_back(&customer);
  customer.GoAndTakeOrder();
}

Chair* Manager::GetFreeChairForCustomer() const {
  for (auto& table : tables) {
    if (!table->IsOpened()) continue;
    for (auto& chair : table->chairs) {
      if (chair->CanSit()) return chair.Get();
    }
  }
  return nullptr;
}

void Manager::RegisterFreeCustomer(Customer& customer) {
  freeCustomers.push_back(&customer);
  CheckWorkersEmployees();
}

void Manager::RemoveCustomer(Customer& customer) {
  std::erase(customers, Ref(&customer));
  std::erase(freeCustomers, Ref(&customer));
  std::erase_if(waitingOrders, [&](auto& order) { return order.customer == Ref(&customer); });
}

// Orders

void Manager::MakeOrder(Customer& customer) {
  Order order = ChooseOrder(customer);
  customer.TakeOrder(order);
  waitingOrders.push_back(std::move(order));
}

Order Manager::ChooseOrder(Customer& customer) {
  Choice choice;
  if (!menu.IsEmpty()) {
    choice = GetNextOrderBench();
  } else {
    choice.bench = openedBenches.empty() ? &FirstBench() : openedBenches.front().Get();
  }
  if (extraBench) choice.bench = std::exchange(extraBench, {});
  int most = std::max(1, choice.bench->countOfOpenedTables());
  return {.bench = choice.bench,
          .customer = &customer,
          .count = RandomHelper::Next(1, most),
          .isHot = choice.isHot,
          .showHot = DishOfTheDayUserStorage::Get().IsDishHot(choice.bench->Id())};
}

Bench& Manager::FirstBench() {
  auto& bench = *benches.front();
  double missing = bench.InstallPrice() - LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0);
  if (missing > 0) LevelHelper::Get().AddMoney(missing);
  return bench;
}

Manager::Choice Manager::GetNextOrderBench() {
  auto& today = DishOfTheDayUserStorage::Get();
  if (today.GetRemainingTime() > 0 &&
      RandomHelper::IsChanceTriggered(SettingsStorage::Get().GetDishOfTheDayChance())) {
    int wanted = today.GetData().selectedDishId;
    auto found = std::ranges::find(openedBenches, wanted, [](auto& bench) { return bench->Id(); });
    if (found != openedBenches.end() && (*found)->countOfOpenedTables() > 0) return {*found, true};
  }
  return {menu.Next()};
}

void Manager::GiveBackOrder(Bench& bench) { menu.GiveBack(&bench); }

void Manager::Sell(const Order& dish) {
  LevelHelper::Get().AddMoney(dish.price);
  dish.customer->GetPartOfOrder(dish);
  LevelNews::Get().dishSold.Raise(dish);
  if (auto& chair = dish.customer->myChair) TryMakeTips(*chair->myTable);
}

void Manager::TryMakeTips(Table& table) {
  if (TipsHelper::GetTipsPrefab().empty()) return;
  bool isForced = std::exchange(_instaTips, false);
  if (isForced || RandomHelper::IsChanceTriggered(RelicHelper::GetValue(RelicType::TipsChance)))
    table.MakeTips();
}

Order Manager::GetOrderToTake() { return pickupTable->GetPositionToTakeOrder(); }

Spot Manager::GetPositionToTakeOrder(const Customer& customer) const {
  return customer.myChair->myTable->plan.worker.value();
}
Spot Manager::GetPositionToGiveOrder(const Customer& customer) { return GetPositionToTakeOrder(customer); }

// Staff

void Manager::SpawnWorker(WorkerSpawnerType type, bool silently) {
  auto spawner = std::ranges::find(workerSpawners, type, [](auto& spawner) { return spawner->type; });
  if (spawner == workerSpawners.end()) return;
  if (silently) {
    RegisterNewWorker((*spawner)->SpawnWorkerSilently());
  } else {
    (*spawner)->SpawnBox();
  }
}

void Manager::RegisterNewWorker(Worker& worker) {
  workers.push_back(&worker);
  if (auto* theirs = dynamic_cast<PlayerWorker*>(&worker)) player = theirs;
  RegisterFreeWorker(worker);
}

// The player's own figure is asked first, then the guest cook.
void Manager::RegisterFreeWorker(Worker& worker) {
  auto* visitor = dynamic_cast<StaffWorker*>(&worker);
  if (visitor && !visitor->HasActiveTime()) return visitor->EndWork();
  auto place = freeWorkers.end();
  if (visitor || &worker == player.Get()) place = freeWorkers.begin();
  if (visitor && player && IsFree(*player)) ++place;
  freeWorkers.insert(place, &worker);
  CheckWorkersEmployees();
}
bool Manager::IsFree(const Worker& worker) const {
  return std::ranges::any_of(freeWorkers, [&](auto& free) { return free.Get() == &worker; });
}

void Manager::RemoveWorker(Worker& worker) {
  std::erase(workers, Ref(&worker));
  std::erase(freeWorkers, Ref(&worker));
}

void Manager::CheckWorkersEmployees() {
  for (size_t i = 0; i < freeWorkers.size();) {
    Worker& worker = *freeWorkers[i];
    if (GiveWork(worker)) continue;  // and the worker has left the list
    worker.GoChill();
    ++i;
  }
}

// What guests wait for longest comes first.
bool Manager::GiveWork(Worker& worker) {
  if (worker.Can(GetOrder) && !freeCustomers.empty()) {
    auto customer = freeCustomers.front();
    freeCustomers.erase(freeCustomers.begin());
    std::erase(freeWorkers, Ref(&worker));
    worker.TakeOrderFromCustomer(*customer);
    return true;
  }
  if (worker.Can(GetOrderFromPickupPoint) && pickupTable && !pickupTable->isEmpty() && CanDeliverOrder()) {
    std::erase(freeWorkers, Ref(&worker));
    worker.GiveOrderToCustomerFromPickupPoint(GetOrderToTake());
    return true;
  }
  return TryPrepareOrder(worker);
}

bool Manager::TryPrepareOrder(Worker& worker) {
  for (size_t i = 0; i < waitingOrders.size(); ++i) {
    auto& order = waitingOrders[i];
    if (!order.bench->isOpened() || !worker.Can(order.bench->benchType)) continue;
    auto* place = order.bench->GetFreeTable();
    if (!place) continue;
    order.worker = &worker;
    Order dish = order.Clone();
    if (--order.count < 1) waitingOrders.erase(waitingOrders.begin() + std::ptrdiff_t(i));
    std::erase(freeWorkers, Ref(&worker));
    worker.PrepareOrder(std::move(dish), *place);
    return true;
  }
  return false;
}

void Manager::UpdateSpeed() {
  for (auto& worker : workers) worker->UpdateSpeed();
}
void Manager::ApplySkins() {
  for (auto& worker : workers) worker->SetLook(worker->Look());
}

int Manager::GetCountOfWorkers() const {
  auto* level = LevelHelper::Get().GetCurrentLevel();
  auto isHired = [&](auto& worker) {
    return worker.Get() != player.Get() && !dynamic_cast<StaffWorker*>(worker.Get());
  };
  return int(std::ranges::count_if(workers, isHired)) - (level ? level->cookerCount + level->waiterCount : 0);
}

// Benches and tables

void Manager::AddBench(Bench& bench, bool fromSave) {
  openedBenches.push_back(&bench);
  if (fromSave) menu.Add(&bench);
  CheckWorkersEmployees();
}

void Manager::AddDish(Bench& bench) {
  menu.Add(&bench);
  extraBench = &bench;
  // Whoever came before there was any dish waits for the first one, which may still be in its crate.
  for (auto& order : waitingOrders) {
    auto* crate = order.bench->countOfOpenedTables() == 0 ? order.bench->GetSpawnBox() : nullptr;
    if (crate) crate->Click();
  }
}

void Manager::AddTable(int index, bool needBox, int spawnerIndex) {
  for (auto& table : tables) {
    if (table->plan.index != index) continue;
    if (needBox) {
      table->SpawnBox();
    } else if (table->IsOpened()) {
      Log::Error("Tried To Open table with name - {}, index - {}, by upgrade with id - {}",
                 table->Owner().name, index, spawnerIndex);
    } else {
      table->Open(spawnerIndex);
    }
  }
}

Bench* Manager::GetBenchWithIndex(int index) const {
  return index >= 0 && index < int(benches.size()) ? benches[size_t(index)].Get() : nullptr;
}
bool Manager::IsBenchInstalled(int id) const {
  return std::ranges::any_of(openedBenches, [id](auto& bench) { return bench->Id() == id; });
}
bool Manager::AnyTableIsReachLevel(int level) const {
  return std::ranges::any_of(benches, [level](auto& bench) { return bench->Lvl() >= level; });
}

template <class L, class F>
static auto Sum(const L& list, F value) {
  decltype(value(*list.front())) sum = 0;
  for (auto& item : list) sum += value(*item);
  return sum;
}

int Manager::GetTablesLevelSum() const {
  return Sum(benches, [](auto& bench) { return bench.Lvl(); });
}
int Manager::GetOpenedTablesCount() const {
  return Sum(openedBenches, [](auto& bench) { return bench.countOfOpenedTables(); });
}
bool Manager::HasTableOpenedOnBenches(int benchCount) const {
  return Sum(openedBenches, [](auto& bench) { return int(bench.countOfOpenedTables() > 0); }) >= benchCount;
}
int Manager::GetCustomersCount() const {
  return Sum(tables, [](auto& table) { return table.IsOpened() ? int(table.chairs.size()) : 0; });
}

// Income

double Manager::GetTotalSum() const {
  return Sum(benches, [](auto& bench) { return bench.Revenue(); });
}
double Manager::GetTotalSumPerSecond(EBenchRevenueConditionType) {
  return Sum(benches, [](auto& bench) { return bench.DishRevenue() / bench.PrepareOrder(); });
}
double Manager::GetTotalSumPerSecondWithBaseCookTime() {
  return Sum(benches, [](auto& bench) { return bench.DishRevenue() / bench.PrepareTime(); });
}
double Manager::GetTotalSumFromBenchPerSecond(int benchId) const {
  auto found = std::ranges::find(openedBenches, benchId, [](auto& bench) { return bench->Id(); });
  return found == openedBenches.end() ? 0 : (*found)->DishRevenue() / (*found)->PrepareOrder();
}
