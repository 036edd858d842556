#include "level/moving/CarManager.h"

#include "engine/render/ModelView.h"
#include "game/base/RandomHelper.h"
#include "game/level/TipsHelper.h"
#include "game/relics/RelicHelper.h"
#include "level/benches/Bench.h"
#include "level/moving/CarCustomer.h"
#include "level/tables/PickupTable.h"
#include "level/tables/Table.h"

COMPONENT(CarManager)

void CarManager::Init() {
  std::vector<Vector3> corners;
  for (auto& point : Lane().way) corners.push_back(LevelScene::ToWorld(point.at));
  way = Track(corners, 1.1f * ModelLibrary::Get().Scale());
  for (size_t i = 0; i < corners.size(); ++i) {
    auto& kind = Lane().way[i].kind;
    if (kind == "order") orderPlace = int(places.size());
    if (kind == "take") takePlace = int(places.size());
    if (kind != "in" && kind != "turn") places.push_back(way.DistanceTo(i));
  }
  staffPhone = &PlacePhone(Lane().phones.staff);
  guestPhone = &PlacePhone(Lane().phones.guests);
  Manager::Init();
}

Animator& CarManager::PlacePhone(Vector3 place) {
  auto& phone = scene->Place("orderPhone", {});
  phone.SetPosition(place * ModelLibrary::Get().Scale());
  return Animator::Of(phone);
}

void CarManager::SpawnCustomer(int) { Manager::SpawnCustomer(0); }

size_t CarManager::Join(CarCustomer& car) {
  cars.push_back(&car);
  RecalculateCustomersMap();
  return joined++;
}

void CarManager::RegisterFreeCustomer(Customer& customer) {
  staffPhone->SetBool("Ring", true);
  Manager::RegisterFreeCustomer(customer);
}

void CarManager::RegisterNewWaitingCar(CarCustomer& car) {
  currentCarCustomer = &car;
  CheckWorkersEmployees();
}

void CarManager::RemoveCustomer(Customer& customer) {
  Manager::RemoveCustomer(customer);
  std::erase_if(cars, [&](auto& car) { return !car || car.Get() == &customer; });
  RecalculateCustomersMap();
}

// Orders

void CarManager::BeginOrder() {
  staffPhone->SetBool("Ring", false);
  guestPhone->SetBool("Talk", true);
}

void CarManager::MakeOrder(Customer& customer) {
  guestPhone->SetBool("Talk", false);
  constexpr int kMost = 4;
  std::vector<Order> made;
  int count = RandomHelper::Next(1, std::clamp(int(openedBenches.size()), 1, kMost));
  for (int i = 0; i < count; ++i) made.push_back(ChooseOrder(customer));
  dynamic_cast<CarCustomer&>(customer).TakeOrders(made);
  waitingOrders.insert(waitingOrders.end(), made.begin(), made.end());
  RecalculateCustomersMap();
}

// All cars leave them at the first table, now and then even without the relic.
void CarManager::TryMakeTips(Table&) {
  double chance = RelicHelper::GetValue(RelicType::TipsChance);
  if (!TipsHelper::GetTipsPrefab().empty() && RandomHelper::IsChanceTriggered(chance > 0 ? chance : 1))
    tables.front()->MakeTips();
}

bool CarManager::CanDeliverOrder() const {
  return currentCarCustomer && pickupTable->HasOrderOf(*currentCarCustomer);
}
Order CarManager::GetOrderToTake() { return pickupTable->GetSpecificOrder(*currentCarCustomer); }

Spot CarManager::GetPositionToTakeOrder(const Customer&) const { return Lane().takeOrder; }
Spot CarManager::GetPositionToGiveOrder(const Customer&) {
  return Lane().giveDish[nextToGive++ % Lane().giveDish.size()];
}

// The lane

bool CarManager::IsTaken(int place) const {
  return std::ranges::any_of(cars, [place](auto& car) { return car && car->place == place; });
}

void CarManager::RecalculateCustomersMap() {
  for (auto& car : cars) {
    if (!car) continue;
    int goal = car->IsServed() ? int(places.size()) - 1 : car->orders.empty() ? orderPlace : takePlace;
    while (goal > car->place && goal <= takePlace && IsTaken(goal)) --goal;
    car->place = goal;
  }
}

float CarManager::EndFor(const CarCustomer& car) const {
  const float length = 2 * ModelLibrary::Get().Scale();
  float end = car.place < 0 ? 0 : places[size_t(car.place)];
  auto found = std::ranges::find_if(cars, [&](auto& other) { return other.Get() == &car; });
  if (found == cars.begin()) return end;
  auto& ahead = *std::prev(found);
  return ahead ? std::min(end, ahead->Distance() - length) : end;
}
