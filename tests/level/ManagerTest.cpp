#include <doctest/doctest.h>

#include "TestBackend.h"
#include "engine/render/ModelView.h"
#include "engine/ui/ScreenRoot.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/benches/DishOfTheDayUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "level/LevelNews.h"
#include "level/TestRestaurant.h"
#include "level/benches/UpgradeManager.h"
#include "level/people/Customer.h"
#include "level/people/PlayerWorker.h"
#include "level/tables/PickupTable.h"
#include "level/tables/Table.h"

namespace {

std::vector<Customer*> Guests() { return AllOf<Customer>(); }

}  // namespace

TEST_CASE("what was drawn has half the chance until it is given back") {
  TestHome home;
  FairDraw<char> draw;
  draw.Add('a');
  draw.Add('b');
  draw.Add('a');
  RandomHelper::Script({2048, 2048, 1024, 1024});
  CHECK(draw.Next() == 'a');  // 2048 of 0 to 4095
  CHECK(draw.Next() == 'b');  // a has 1024
  CHECK(draw.Next() == 'a');
  draw.GiveBack('a');
  draw.GiveBack('a');
  draw.GiveBack('b', 1024);
  CHECK(draw.Next() == 'a');
}

TEST_CASE("guests come one after the other for as long as there are seats") {
  TestRestaurant restaurant;
  CHECK(restaurant.manager->GetCustomersCount() == 4);
  restaurant.Wait(0.5);
  CHECK(Guests().size() == 1);
  restaurant.Wait(0.9 * 2);
  CHECK(Guests().size() == 3);
  restaurant.Wait(30);
  CHECK(Guests().size() == 4);

  restaurant.manager->AddTable(2, false, 0);
  restaurant.Wait(3);
  CHECK(Guests().size() == 6);
  restaurant.manager->AddTable(2, false, 0);
  CHECK(restaurant.home.Logged("Tried To Open table"));

  Guests().front()->Owner().Destroy();  // its seat is free at once
  restaurant.Wait(2);
  CHECK(Guests().size() == 6);
}

TEST_CASE("guests appear where no screen shows them") {
  for (auto [pixels, side] : {std::pair{Vector2{1080, 1920}, 3.75f}, {Vector2{1920, 1080}, 11.f}}) {
    TestRestaurant restaurant(2, false);
    ScreenRoot::Get().SetWindow(pixels);
    PlayerUserStorage::Get().AcceptLicense();
    while (Guests().empty()) restaurant.Wait(0.05);
    CHECK(std::abs(Guests().front()->Owner().Position().x) / 1.5f > side + 0.5f);
  }
}

TEST_CASE("nobody comes before the terms are accepted") {
  TestRestaurant restaurant(1, false);
  restaurant.manager->CanSpawnCustomers = false;
  restaurant.Wait(3);
  PlayerUserStorage::Get().AcceptLicense();
  restaurant.Wait(3);
  CHECK(Guests().empty());
  restaurant.manager->CanSpawnCustomers = true;
  restaurant.Wait(0.1);
  CHECK(Guests().size() == 1);
}

TEST_CASE("the first guest brings what the first bench costs; then the player serves all") {
  TestRestaurant restaurant;
  Subscriber listener;
  int served = 0;
  double sold = 0;
  LevelNews::Get().customerServed.Subscribe(&listener, [&](Customer&) { ++served; });
  LevelNews::Get().dishSold.Subscribe(&listener, [&](const Order& dish) { sold += dish.price; });
  auto& money = LevelHelper::Get().MyCurrencyProperty();
  for (int i = 0; i < 60 && money.Get() == 0; ++i) restaurant.Wait(0.5);
  auto& bench = *restaurant.manager->benches[0];
  CHECK(money.Get() == bench.InstallPrice());
  restaurant.Wait(10);
  CHECK(served == 0);

  bench.Install();
  bench.OnBoxClick();
  restaurant.Wait(120);
  CHECK(served >= 4);
  WaitFor([&] { return sold == served * bench.Revenue(); }, 0.05);  // who has just paid still takes his dish
  CHECK(sold == served * bench.Revenue());
  CHECK(money.Get() == sold);
  for (auto* guest : Guests())
    if (guest->myOrder) CHECK(guest->myOrder->count <= 1);
}

TEST_CASE("what clothes add is paid to the coin") {
  TestRestaurant restaurant;
  Give<BenchStorage>(R"([{"id":11,"baseTTW":1,"baseRevenue":100}])");
  restaurant.Build(0, 1);
  constexpr int kSunHat = 3, kGrade = 4, kLevel = 2;
  EquipmentUserStorage::Get().AddEquipment(kSunHat, kGrade, kLevel).equiped = true;
  REQUIRE(EquipmentHelper::GetWornRevenue() == 15);
  Subscriber listener;
  double paid = 0;
  LevelNews::Get().dishSold.Subscribe(&listener, [&](const Order& dish) { paid = dish.price; });
  REQUIRE(WaitFor([&] { return paid > 0; }, 0.05));
  CHECK(paid == 115);
}

TEST_CASE("a restaurant with all it can have goes on serving, and nobody gets stuck") {
  TestRestaurant restaurant;
  for (int bench : {0, 1, 2}) restaurant.Build(bench, 25);
  auto upgrades = UpgradeManager::Get().GetNotOpenedUpgrades();
  for (auto* upgrade : upgrades) UpgradeManager::Get().Upgrade(*upgrade);
  Subscriber listener;
  std::map<int, int> sold;
  LevelNews::Get().dishSold.Subscribe(&listener, [&](const Order& dish) { ++sold[dish.bench->Id()]; });
  restaurant.Wait(600, 0.1);
  auto half = sold;
  restaurant.Wait(600, 0.1);
  for (int bench : {11, 12, 13}) {
    CAPTURE(bench);
    CHECK(half[bench] > 10);
    CHECK(sold[bench] - half[bench] > 10);
  }
  CHECK(restaurant.manager->GetCountOfWorkers() > 0);
  CHECK(Guests().size() <= 20);
  restaurant.manager->RemoveAllWorkersAndClients();
  restaurant.Wait(0.1);
  CHECK(restaurant.manager->AllWorkers().empty());
}

TEST_CASE("the dish of the day has its mark however it was chosen, and a new dish has none") {
  TestRestaurant restaurant(1, false);
  auto& manager = *restaurant.manager;
  auto& guest = Scene::Get().Root().AddChild("guest").Add<Customer>();
  restaurant.Build(0, 1);
  auto& today = DishOfTheDayUserStorage::Get().GetData();
  today.lastActivationTime = Utility::GetUnixTime();
  today.selectedDishId = manager.benches[0]->Id();
  auto Order = [&](std::initializer_list<int> draws) {
    RandomHelper::Script(draws);
    manager.MakeOrder(guest);
    return *guest.myOrder;
  };
  CHECK(Order({0, 1}).showHot);
  CHECK(Order({100, 0, 1}).showHot);
  restaurant.Build(1, 1);
  auto order = Order({0, 1});
  CHECK(order.bench == manager.benches[1]);
  CHECK_FALSE(order.showHot);
}

TEST_CASE("coffee is the waiters' business, from the machine to the guest") {
  TestRestaurant restaurant(5);
  restaurant.Build(2, 10);
  Subscriber listener;
  int sold = 0;
  LevelNews::Get().dishSold.Subscribe(&listener, [&](const Order& dish) {
    CHECK(dish.worker->Can(InteractionType::GetOrder));
    ++sold;
  });
  restaurant.Wait(120);
  CHECK(sold > 5);
}

TEST_CASE("guests by the pool use its gate; from then on others leave there too") {
  TestRestaurant restaurant(6);
  restaurant.Build(0, 1);
  const float scale = ModelLibrary::Get().Scale();
  int ofPool = 0, others = 0;  // how often one was seen at the gate
  int strays = 0;              // should have been there
  auto Watch = [&](int seconds) {
    for (int i = 0; i < seconds * 5; ++i) {
      restaurant.Wait(0.2, 0.1);
      for (auto* guest : Guests()) {
        Vector3 place = guest->Owner().Position() * (1 / scale);
        if (std::abs(place.x) < 3.4f) continue;  // in the restaurant
        bool isOfPool = guest->myChair->myTable->plan.index >= 4;
        if (place.z < 9) ++(isOfPool ? ofPool : others);
        strays += isOfPool && place.z > 9;
      }
    }
  };
  Watch(120);
  CHECK(ofPool + others == 0);
  UpgradeManager::Get().Upgrade(*UpgradeStorage::Get().GetObjectByID(612));
  restaurant.manager->AddTable(4, false, 0);
  // The others leave there by chance.
  for (int i = 0; i < 5 && (ofPool == 0 || others == 0); ++i) Watch(240);
  CHECK(ofPool > 0);
  CHECK(others > 0);
  CHECK(strays == 0);
}

TEST_CASE("all wear sneakers for as long as they are quick") {
  TestRestaurant restaurant;
  auto shoes = [] {
    return std::ranges::count_if(AllOf<ModelView>(), [](auto* view) {
      return view->Owner().name == SettingsStorage::Get().GetSpeedUpSneakers();
    });
  };
  restaurant.Wait(10);
  CHECK(shoes() == 0);
  for (int boost = 0; boost < 2; ++boost) {
    BoostUserStorage::Get().SetSpeedUpTime(1000);
    restaurant.Wait(1);
    CHECK(shoes() == 2 * int(restaurant.manager->AllWorkers().size() + Guests().size()));
    BoostUserStorage::Get().SetSpeedUpTime(0);
    restaurant.Wait(1);
    CHECK(shoes() == 0);
  }
}

TEST_CASE("a dish goes to a point of the counter that has fewer than the first") {
  TestRestaurant restaurant(1, false);
  auto& counter = *restaurant.manager->pickupTable;
  for (auto [counts, chosen] : {std::pair{std::array{2, 1, 0}, 1}, {std::array{0, 0, 0}, 0}}) {
    for (size_t i = 0; i < 3; ++i) counter.points[i]->potencialOrderCount = counts[i];
    CHECK(&counter.GetPositionToPutOrder() == counter.points[size_t(chosen)].Get());
  }
}

TEST_CASE("nobody orders a new dish before its crate is open; then the next guest does") {
  TestRestaurant restaurant(1, false);
  auto& benches = restaurant.manager->benches;
  auto& guest = Scene::Get().Root().AddChild("guest").Add<Customer>();
  auto Ordered = [&] {
    restaurant.manager->MakeOrder(guest);
    return guest.myOrder->bench;
  };
  restaurant.Build(0, 1);
  benches[1]->Install();
  for (int i = 0; i < 20; ++i) CHECK(Ordered() == benches[0]);
  benches[1]->OnBoxClick();
  CHECK(Ordered() == benches[1]);
}

TEST_CASE("guests who came before there was any dish don't wait for a closed crate while others are open") {
  TestRestaurant restaurant(1, false);
  auto& benches = restaurant.manager->benches;
  LevelHelper::Get().AddMoney(1e6);
  restaurant.manager->MakeOrder(Scene::Get().Root().AddChild("guest").Add<Customer>());
  for (int i : {0, 1}) benches[size_t(i)]->Install();
  restaurant.Wait(3);
  CHECK(benches[0]->countOfOpenedTables() == 0);
  benches[1]->OnBoxClick();
  restaurant.Wait(3);
  CHECK(benches[0]->countOfOpenedTables() == 1);
}
