#include <set>

#include <doctest/doctest.h>

#include "game/level/TipsHelper.h"
#include "level/LevelNews.h"
#include "level/TestRestaurant.h"
#include "level/moving/CarCustomer.h"
#include "level/moving/CarManager.h"
#include "level/moving/Conveyor.h"
#include "level/moving/Transports.h"
#include "level/people/WorkerSpawner.h"
#include "level/tables/PickupTable.h"
#include "level/tables/Table.h"
#include "level/tables/Tips.h"

namespace {

constexpr int kPizzaMill = 3, kTacoTerrace = 4, kBambooGarden = 5;
constexpr bool kNoGuests = false;

int CountTrays(float fromZ, float toZ) {
  int count = 0;
  for (auto& tray : Conveyor::Get()->Owner().Children())
    count += tray->Position().z > fromZ * 1.5f && tray->Position().z < toZ * 1.5f;
  return count;
}

}  // namespace

TEST_CASE("cars drive one behind the other, order one to four kinds and leave with the last dish") {
  TestRestaurant restaurant(kTacoTerrace);
  for (int bench = 0; bench < 4; ++bench) restaurant.Build(bench, 20);
  for (auto& table : restaurant.manager->tables)
    if (!table->IsOpened()) table->Open(0);
  for (int i = 0; i < 4; ++i) restaurant.manager->SpawnWorker(WorkerSpawnerType::cook, true);
  std::set<size_t> kinds;
  int served = 0;
  Subscriber listener;
  LevelNews::Get().customerOrdered.Subscribe(&listener, [&](Customer& customer) {
    kinds.insert(dynamic_cast<CarCustomer&>(customer).orders.size());
  });
  LevelNews::Get().customerServed.Subscribe(&listener, [&](Customer&) { ++served; });
  std::map<CarCustomer*, float> before;
  for (int i = 0; i < 9000; ++i) {
    restaurant.Wait(0.1, 0.1);
    std::map<CarCustomer*, float> now;
    for (auto* car : AllOf<CarCustomer>()) {
      for (auto& [other, distance] : now)
        REQUIRE((car->Owner().WorldPosition() - other->Owner().WorldPosition()).Length() > 2.9f);
      now[car] = car->Distance();
      if (before.contains(car)) REQUIRE(car->Distance() >= before[car]);
    }
    before = now;
  }
  CHECK(kinds == std::set<size_t>{1, 2, 3, 4});
  CHECK(served > 20);
}

TEST_CASE("only the dishes of the car at the hatch are fetched") {
  TestRestaurant restaurant(kTacoTerrace, kNoGuests);
  auto& manager = dynamic_cast<CarManager&>(*restaurant.manager);
  for (int i : {0, 1}) manager.SpawnCustomer(i);
  auto cars = AllOf<CarCustomer>();
  manager.MakeOrder(*cars[0]);
  CHECK(cars[0]->orders.size() == 1);  // no bench is open yet
  CHECK(cars[0]->orders[0].bench == manager.benches[0]);

  auto lay = [&](CarCustomer& car) {
    auto& counter = *manager.pickupTable;
    counter.PutOrder({.bench = manager.benches[0], .customer = &car}, counter.GetPositionToPutOrder());
  };
  lay(*cars[1]);
  CHECK_FALSE(manager.CanDeliverOrder());
  manager.RegisterNewWaitingCar(*cars[0]);
  CHECK_FALSE(manager.CanDeliverOrder());
  lay(*cars[0]);
  CHECK(manager.CanDeliverOrder());
  CHECK(manager.GetOrderToTake().customer.Get() == cars[0]);
  CHECK_FALSE(manager.CanDeliverOrder());
}

TEST_CASE("all cars leave their tips at one place") {
  TestRestaurant restaurant(kTacoTerrace, kNoGuests);
  auto& manager = *restaurant.manager;
  for (int i : {1, 1, 2}) {  // 2 is beyond the chance of those who have no relic
    RandomHelper::Script({i});
    manager.TryMakeTips(*manager.tables[1]);
  }
  REQUIRE(manager.tables[0]->GetTips());
  CHECK(manager.tables[0]->GetTips()->MyCurrency() == 2 * TipsHelper::GetTipsValue());
}

TEST_CASE("the belt takes dishes to their guests, one at a time") {
  TestRestaurant restaurant(kBambooGarden);
  for (int bench = 0; bench < 3; ++bench) restaurant.Build(bench, 30);
  for (int i = 0; i < 4; ++i) restaurant.manager->SpawnWorker(WorkerSpawnerType::cook, true);
  int sold = 0;
  Subscriber listener;
  LevelNews::Get().dishSold.Subscribe(&listener, [&](const Order&) { ++sold; });
  for (int i = 0; i < 3000; ++i) {
    restaurant.Wait(0.1, 0.1);
    REQUIRE(CountTrays(-0.49f, 0.29f) <= 1);  // between the gathering point and the first free stop
  }
  CHECK(sold > 15);
}

TEST_CASE("a dish that has missed its guest comes again; one whose guest has gone frees the belt") {
  TestRestaurant restaurant(kBambooGarden);
  auto& belt = *Conveyor::Get();
  int sold = 0;
  Subscriber listener;
  LevelNews::Get().dishSold.Subscribe(&listener, [&](const Order&) { ++sold; });
  restaurant.Wait(30);
  auto guests = AllOf<Customer>();
  REQUIRE(guests.size() == 4);
  auto Lay = [&](Customer& guest) {
    Order order{.bench = restaurant.manager->benches[0], .customer = &guest, .count = 1, .price = 5};
    guest.TakeOrder(order);
    belt.PutOrder(order, belt.GetPutOrderPoint());
  };
  std::ranges::sort(guests, {}, [](auto* guest) { return guest->myChair->plan.stop; });
  Ref<Chair> first = guests[0]->myChair;
  guests[0]->myChair = nullptr;
  Lay(*guests[0]);
  restaurant.Wait(8);
  CHECK(CountTrays(0.3f, 11) == 1);
  guests[0]->myChair = first;  // where it has already been
  restaurant.Wait(1);
  CHECK(sold == 0);
  restaurant.Wait(15);
  CHECK(sold == 1);

  Lay(*guests[1]);
  restaurant.Wait(1);
  guests[1]->Owner().Destroy();
  restaurant.Wait(20);
  CHECK(CountTrays(-2, 11) == 0);
  CHECK(sold == 1);
}

TEST_CASE("three rides at once leave three carts, and the last one back goes first") {
  TestRestaurant restaurant(kPizzaMill, kNoGuests);
  auto& transports = *Transports::Get();
  auto& path = transports.Find("up");
  std::set<SceneObject*> carts;
  for (int i = 0; i < 3; ++i) carts.insert(&transports.GetTransport(path));
  CHECK(carts.size() == 3);
  for (auto* cart : carts) transports.ReturnTransport(*cart);
  CHECK(&transports.GetTransport(path) == *carts.rbegin());
  CHECK(&transports.GetTransport(path) == *std::next(carts.rbegin()));
}
