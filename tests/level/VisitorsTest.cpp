#include <doctest/doctest.h>

#include "engine/base/Lists.h"
#include "game/base/ServerTime.h"
#include "game/visitors/InvestorDataStorage.h"
#include "game/visitors/StaffUserStorage.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/SpawnedBox.h"
#include "level/TestRestaurant.h"
#include "level/people/Customer.h"
#include "level/people/PlayerWorker.h"
#include "level/visitors/InvestorSpawner.h"
#include "level/visitors/StaffSpawner.h"
#include "level/visitors/StaffWorker.h"

namespace {

template <class T>
T* Find() {
  return Scene::Get().Root().FindBelow<T>();
}

void SetHired(int secondsAgo) {
  auto& record = *StaffUserStorage::Get().GetDataOrCreateNew(1, true);
  record.lastAdWatchTime = Utility::GetUnixTime() - secondsAgo;
  StaffUserStorage::Get().UpdateItem(record);
}

// Tables with short times, and enough to do.
struct BusyRestaurant : TestRestaurant {
  BusyRestaurant() : TestRestaurant(1, false) {
    SetTables();
    Build(0, 10);
    Wait(0.1);
  }
  void SetTables() {
    StaffData staff = *StaffDataStorage::Get().GetObjectByID(0);
    staff.showTime = 20;
    staff.activeTime = 300;
    staff.coolDownTime = 50;
    staff.startCoolDownTime = 10;
    staff.autoSpawnTime = 5;
    StaffDataStorage::Get().UpdateItemByRemoteConfig(staff);
    InvestorData investor = *InvestorDataStorage::Get().GetInvestorData();
    investor.startCoolDown = 1000;
    investor.adWatchedCoolDown = 80;
    investor.adNotWatchedCoolDown = 40;
    investor.minRevenue = 0;
    investor.afkTime = 30;
    InvestorDataStorage::Get().UpdateItemByRemoteConfig(investor);
  }
};

}  // namespace

TEST_CASE("a guest cook offers help, comes for an advertisement, works and leaves") {
  BusyRestaurant restaurant;
  auto& spawner = *StaffSpawner::Get();
  Utility::SetTimeDiffServer(0);
  restaurant.Wait(8);
  CHECK_FALSE(spawner.Offer());
  restaurant.Wait(3);
  REQUIRE(spawner.Offer());
  restaurant.Wait(9);
  CHECK(spawner.Offer()->Share() == doctest::Approx(0.5).epsilon(0.02));
  restaurant.Wait(12);
  CHECK_FALSE(spawner.Offer());
  restaurant.Wait(50);
  REQUIRE(spawner.Offer());

  spawner.Hire();
  CHECK_FALSE(spawner.Offer());
  restaurant.Wait(3);
  CHECK_FALSE(Find<StaffWorker>());
  restaurant.Wait(5);  // the crate has opened by itself
  auto* cook = Find<StaffWorker>();
  REQUIRE(cook);
  CHECK(spawner.Work()->Share() > 0.98);
  CHECK(restaurant.manager->GetCountOfWorkers() == 0);
  restaurant.Wait(299);
  CHECK_FALSE(cook->HasActiveTime());
  restaurant.Wait(20);
  CHECK_FALSE(Find<StaffWorker>());
  CHECK_FALSE(spawner.Work());
}

TEST_CASE("a visit goes on after a restart, and the next level begins without one") {
  BusyRestaurant restaurant;
  Utility::SetTimeDiffServer(-100);
  StaffSpawner::Get()->Hire();
  restaurant.KillAndRestart();
  restaurant.SetTables();
  restaurant.Wait(1);
  CHECK_FALSE(Find<StaffWorker>());  // until the time is known
  Utility::SetTimeDiffServer(0);
  restaurant.Wait(0.1);
  REQUIRE(Find<StaffWorker>());
  // Starting takes real time.
  CHECK(StaffSpawner::Get()->Work()->Share() == doctest::Approx(2 / 3.).epsilon(0.1));

  SetHired(301);
  restaurant.KillAndRestart();
  restaurant.SetTables();
  Utility::SetTimeDiffServer(0);
  restaurant.Wait(45);  // more than the very first pause
  CHECK_FALSE(Find<StaffWorker>());
  CHECK_FALSE(StaffSpawner::Get()->Offer());
  restaurant.Wait(6);
  CHECK(StaffSpawner::Get()->Offer());
  LevelController::Get().OnNextLevel.Raise();
  CHECK(StaffUserStorage::Get().GetDataOrCreateNew(1, true)->lastAdWatchTime == 0);
}

TEST_CASE("a guest cook whose time ends with a dish in hand brings it first") {
  bool wasBusy = false;
  for (int left = 10; left < 30 && !wasBusy; left += 2) {
    BusyRestaurant restaurant;
    PlayerUserStorage::Get().AcceptLicense();
    SetHired(300 - left);
    restaurant.KillAndRestart();
    restaurant.SetTables();
    Utility::SetTimeDiffServer(0);
    auto& manager = *restaurant.manager;
    restaurant.Wait(0.1);
    Ref<StaffWorker> visitor = Find<StaffWorker>();
    REQUIRE(visitor);
    Subscriber listener;
    std::vector<const SceneObject*> his;  // dishes that aren't sold yet
    LevelNews::Get().dishCooked.Subscribe(&listener, [&](const Order& order) {
      if (order.worker == Ref<Worker>(visitor)) his.push_back(order.dish.Get());
    });
    LevelNews::Get().dishSold.Subscribe(&listener,
                                        [&](const Order& order) { std::erase(his, order.dish.Get()); });
    while (visitor->HasActiveTime()) restaurant.Wait(0.1);
    wasBusy = !manager.IsFree(*visitor) && Contains(manager.AllWorkers(), Ref<Worker>(visitor));
    for (int i = 0; i < 600 && visitor; ++i) restaurant.Wait(0.1);
    CHECK_FALSE(visitor);
    for (int i = 0; i < 600 && !his.empty(); ++i) restaurant.Wait(0.1);
    CHECK(his.empty());
  }
  CHECK(wasBusy);
}

TEST_CASE("the player is offered work first, then the guest cook") {
  BusyRestaurant restaurant;
  Utility::SetTimeDiffServer(0);
  auto& manager = *restaurant.manager;
  manager.SpawnWorker(WorkerSpawnerType::cook, true);
  StaffSpawner::Get()->Hire();
  restaurant.Wait(10);
  std::vector<const Worker*> cooks;
  Subscriber listener;
  LevelNews::Get().workerBusy.Subscribe(&listener, [&](Worker& worker, float) {
    if (worker.Can(InteractionType::InteractAsCook)) cooks.push_back(&worker);
  });
  PlayerUserStorage::Get().AcceptLicense();
  for (int i = 0; i < 600 && cooks.size() < 2; ++i) restaurant.Wait(0.1);
  REQUIRE(cooks.size() >= 2);
  CHECK(cooks[0] == manager.GetPlayer());
  CHECK(cooks[1] == Find<StaffWorker>());
}

TEST_CASE("an investor waits for an answer; another one comes sooner if he got none") {
  BusyRestaurant restaurant;
  auto& spawner = *InvestorSpawner::Get();
  spawner.SpawnInvestorImmediately();
  CHECK(spawner.HasInvestor());
  CHECK(spawner.IsShowingOrWaitShow());
  CHECK_FALSE(spawner.Offer());
  for (int i = 0; i < 40 && !spawner.Offer(); ++i) restaurant.Wait(0.5);
  REQUIRE(spawner.Offer());
  restaurant.Wait(29);
  auto& window = Scene::Get().Root().AddChild("window").Add<Component>();
  spawner.WindowOpened(window);
  restaurant.Wait(20);
  CHECK_FALSE(spawner.IsShowingOrWaitShow());  // others may make their offers
  CHECK(spawner.HasInvestor());
  SUBCASE("watched") {
    spawner.WindowClosed(true);
    restaurant.Wait(20);
    CHECK_FALSE(spawner.HasInvestor());
    restaurant.Wait(50);
    CHECK_FALSE(spawner.HasInvestor());
    restaurant.Wait(30);
    CHECK(spawner.HasInvestor());
  }
  SUBCASE("closed") {
    spawner.WindowClosed(false);
    restaurant.Wait(60);
    CHECK(spawner.HasInvestor());
    restaurant.Wait(100);  // nobody answers this one: he leaves by himself, and the next one comes
    CHECK(spawner.HasInvestor());
  }
}

TEST_CASE("the offers of guest cooks and investors never show together") {
  BusyRestaurant restaurant;
  InvestorSpawner::Get()->SpawnInvestorImmediately();
  Utility::SetTimeDiffServer(0);
  int both = 0, staff = 0, investors = 0;
  for (int i = 0; i < 2000; ++i) {
    restaurant.Wait(0.5, 0.1);
    bool hasStaff = StaffSpawner::Get()->Offer().has_value(),
         hasInvestor = InvestorSpawner::Get()->IsShowingOrWaitShow();
    both += hasStaff && hasInvestor;
    staff += hasStaff;
    investors += hasInvestor;
  }
  CHECK(both == 0);
  CHECK(staff > 100);
  CHECK(investors > 100);
}

TEST_CASE("an investor comes once the restaurant earns enough") {
  BusyRestaurant restaurant;
  InvestorData investor = *InvestorDataStorage::Get().GetInvestorData();
  investor.startCoolDown = 5;
  investor.minRevenue = 1e9;
  InvestorDataStorage::Get().UpdateItemByRemoteConfig(investor);
  LevelNews::Get().levelOpened.Raise(*restaurant.manager);
  restaurant.Wait(30);
  CHECK_FALSE(InvestorSpawner::Get()->HasInvestor());
  investor.minRevenue = 1;
  InvestorDataStorage::Get().UpdateItemByRemoteConfig(investor);
  restaurant.Wait(1.1);
  CHECK(InvestorSpawner::Get()->HasInvestor());
}

TEST_CASE("guests go round the guest cook's crate") {
  TestRestaurant restaurant(2);
  StaffSpawner::Get()->Hire();
  restaurant.Wait(0.1);
  auto* crate = Find<SpawnedBox>();
  REQUIRE(crate);
  float nearest = 100;
  int passed = 0;
  for (int i = 0; i < 500; ++i) {
    restaurant.Wait(0.05);
    for (auto* guest : AllOf<Customer>()) {
      Vector3 way = (guest->Owner().WorldPosition() - crate->Owner().WorldPosition()) * (1 / 1.5f);
      passed += std::abs(way.z) < 0.3f;
      nearest = std::min(nearest, std::max(std::abs(way.x), std::abs(way.z)));
    }
  }
  CHECK(passed > 0);
  CHECK(nearest > 0.5f);
}
