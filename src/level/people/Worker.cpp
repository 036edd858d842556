#include "level/people/Worker.h"

#include "engine/animation/Tween.h"
#include "engine/base/Lists.h"
#include "engine/content/Content.h"
#include "engine/render/ModelReference.h"
#include "engine/tasks/Loop.h"
#include "game/base/RandomHelper.h"
#include "game/base/SettingsStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/level/LevelHelper.h"
#include "game/skins/StaffSkinsStorage.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/PlayEffect.h"
#include "level/benches/Bench.h"
#include "level/benches/BenchTable.h"
#include "level/benches/UpgradeManager.h"
#include "level/moving/Conveyor.h"
#include "level/people/Customer.h"
#include "level/tables/PickupTable.h"

COMPONENT(Worker)

using enum InteractionType;
using enum EquipmentBonusTypes;
using EquipmentHelper::GetWornBonus;

void Worker::Init(std::vector<InteractionType> given, float givenSpeed, Manager& runs, const Spot& spot) {
  interactions = std::move(given);
  speed = givenSpeed;
  manager = &runs;
  spawnPoint = spot;
  number = runs.AllWorkers().size();
}

void Worker::OnDestroy() {
  if (manager) manager->RemoveWorker(*this);
}

bool Worker::Can(InteractionType type) const { return Contains(interactions, type); }

// The usual uniform has the colours of the place.
ModelInstance Worker::Look() const {
  bool isCook = Can(InteractAsCook);
  auto& colour = manager->scene->Plan().palette.staff;
  ModelSlots slots{{"apron", colour}, {"band", colour}};
  auto address = StaffSkinsStorage::Get().GetWornModel(!isCook);
  if (auto uniform = address.empty() ? nullptr : Content::Get().Load<ModelReference>(address))
    slots = uniform->slots;
  slots["skin"] = "skin" + std::to_string(1 + number % 4);
  return ModelLibrary::Get().Make(isCook ? "chef.crowd" : "waiter.crowd", slots);
}

void Worker::TakeOrderFromCustomer(Customer& customer) { Begin(TakeOrder(&customer)); }
void Worker::PrepareOrder(Order dish, BenchTable& place) {
  order = std::move(dish);
  benchTable = &place;
  Begin(Prepare());
}
void Worker::GiveOrderToCustomerFromPickupPoint(Order dish) {
  order = std::move(dish);
  Begin(Deliver());
}

void Worker::Begin(Routine<> task) {
  TryStopChill();
  StartRoutine(Do(std::move(task)));
}

// A mistake in one task must not keep the worker from the next.
Routine<> Worker::Do(Routine<> task) {
  try {
    co_await task;
  } catch (...) {
    ReportFailure(std::current_exception(), std::source_location::current());
  }
  if (order && order->dish) order->dish->Destroy();  // nobody wants it any more
  order.reset();
  manager->RegisterFreeWorker(*this);
}

Routine<> Worker::TakeOrder(Ref<Customer> customer) {
  co_await WalkAndFace(manager->GetPositionToTakeOrder(*customer));
  manager->BeginOrder();
  GetAnimator().SetTrigger("Order");
  LevelNews::Get().workerBusy.Raise(*this, TIME_TO_TAKE_ORDER);
  co_await Seconds(TIME_TO_TAKE_ORDER);
  if (customer) manager->MakeOrder(*customer);
}

Routine<> Worker::Prepare() {
  {
    AtEnd leave([place = benchTable] { place->Free(); });
    co_await GoToBench();
    co_await CookOrder();
  }
  manager->CheckWorkersEmployees();  // somebody may wait for this place
  if (auto& rides = order->bench->plan.rides) {
    for (auto& track : rides->back) co_await Ride(track);
  }
  if (Can(PutOrderOnConveyor)) {
    co_await CarryToConveyor();
  } else if (Can(PutOrderOnPickupPoint)) {
    co_await CarryToPickupTable();
  } else {
    co_await CarryToCustomer();
  }
}

Routine<> Worker::Deliver() {
  Ref<PickupPoint> point = order->pickupPoint;
  co_await WalkAndFace(point->plan.take);
  if (order->dish) point->Remove(*order->dish);
  co_await TakeDish(order->dish);
  co_await CarryToCustomer();
}

Routine<> Worker::GoToBench() {
  if (auto& rides = order->bench->plan.rides) {
    for (auto& track : rides->there) co_await Ride(track);
  }
  co_await WalkAndFace(benchTable->interactPoint);
}

// A bench that cooks by itself has the dish ready.
Routine<> Worker::CookOrder() {
  auto& bench = *order->bench;
  bool isInstant = IsInstantCook();
  if (isInstant) PlayEffect("sparkles", Hands());
  if (bench.isAutoBench()) {
    co_await Seconds(0.2);
    if (!isInstant) benchTable->BeginNext();
  } else if (!isInstant) {
    double seconds = bench.PrepareOrder() / (1 + GetEquipmentBonusValue());
    if (IsSpedUp()) seconds /= 2;
    AtEnd stop([this] { GetAnimator().SetBool("Cooking", false); });
    GetAnimator().SetInt("CookingAnimationId", bench.CookingAnimationId());
    GetAnimator().SetBool("Cooking", true);
    LevelNews::Get().workerBusy.Raise(*this, float(seconds));
    co_await Seconds(seconds);
  }
  CalculateOrderPrice();
  SetOrderPrefab();
  if (order->dish) LevelNews::Get().dishCooked.Raise(*order);
  GetAnimator().SetInt("TrayAnimationId", bench.TrayAnimationId());
  co_await TakeDish(order->dish);
}

void Worker::CalculateOrderPrice() {
  double factor = GetRevenueFactor() + BoostUserStorage::Get().GetTotalMultiplierBoost();
  // First the product, which is a whole number: 115 % of 100 are 115 coins.
  double price = std::floor(order->bench->DishRevenue()) * LevelHelper::Get().GetRevenuePercent() / 100;
  if (factor > 0) price *= factor;
  order->price = std::floor(std::max(price, 1.));
}

void Worker::SetOrderPrefab() {
  auto* dish = ModelView::Create(order->bench->GetPrefabPath(), Hands());
  if (!dish) return;  // it is sold all the same
  order->dish = &dish->Owner();
  dish->Owner().SetScale({0, 0, 0});
  Tween(dish).Scale(dish->Owner(), 1, 0.25f, Ease::OutBack);
  if (order->isPerfectShow) PlayEffect(SettingsStorage::Get().GetPerfectDishEffectPath(), dish->Owner());
}

Routine<> Worker::CarryToPickupTable() {
  Ref<PickupPoint> point = &manager->pickupTable->GetPositionToPutOrder();
  co_await WalkAndFace(point->plan.put);
  co_await PutDish(order->dish, point->Owner().WorldPosition());
  manager->pickupTable->PutOrder(*std::exchange(order, {}), *point);
}

Routine<> Worker::CarryToConveyor() {
  auto& conveyor = *Conveyor::Get();
  auto& point = conveyor.GetPutOrderPoint();
  co_await WalkAndFace(point.cook);
  co_await Until([&] { return conveyor.HasRoomAt(point); });
  co_await PutDish(order->dish, point.dish);
  conveyor.PutOrder(*std::exchange(order, {}), point);
}

Routine<> Worker::CarryToCustomer() {
  if (!order->customer) co_return;
  co_await WalkAndFace(manager->GetPositionToGiveOrder(*order->customer));
  if (!order->customer) co_return;
  co_await PutDish(order->dish, order->customer->PlaceForDish());
  if (order->customer) GiveOrderToCustomer();
  co_await Seconds(0.2);
}

void Worker::GiveOrderToCustomer() { manager->Sell(*std::exchange(order, {})); }

void Worker::GoChill() {
  if (!std::exchange(isChilling, true)) rest = StartRoutine(GoChillInternal());
}
Routine<> Worker::GoChillInternal() {
  co_await WalkAndFace(spawnPoint);
  GetAnimator().SetBool("Sleep", true);
  LevelNews::Get().workerAsleep.Raise(*this, true);
}
void Worker::TryStopChill() {
  if (!std::exchange(isChilling, false)) return;
  rest.Stop();
  GetAnimator().SetBool("Sleep", false);
  LevelNews::Get().workerAsleep.Raise(*this, false);
}

float Worker::GetSpeed() const {
  double power = UpgradeManager::Get().GetSpeedPower() * (1 + GetSpeedBonus());
  return speed * float(power) * (IsSpedUp() ? kSpeedUp : 1);
}

double Worker::GetSpeedBonus() const {
  return GetWornBonus(WorkersSpeedUp) + GetWornBonus(Can(InteractAsCook) ? CookerSpeedup : WaiterSpeedup);
}
double Worker::GetEquipmentBonusValue() const {
  return GetWornBonus(CookingSpeedup) +
         GetWornBonus(Can(InteractAsCook) ? CookerCookingSpeedup : WaiterCookingSpeedup);
}
bool Worker::IsInstantCook() const { return IsLucky(InstantlyCookingChanceForWorkers); }
double Worker::GetRevenueFactor() { return IsLucky(PerfectDishWorkerChance) ? MakePerfect() : 0; }

bool Worker::IsLucky(EquipmentBonusTypes chance) {
  double bonus = GetWornBonus(chance);
  return bonus > 0 && RandomHelper::IsChanceTriggered(bonus * 100);
}

double Worker::MakePerfect() {
  order->isPerfectShow = true;
  return 2;
}
