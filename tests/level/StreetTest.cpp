#include <functional>
#include <set>

#include <doctest/doctest.h>

#include "engine/render/CameraView.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "level/ClickManager.h"
#include "level/LevelNews.h"
#include "level/TestRestaurant.h"
#include "level/benches/BenchTable.h"
#include "level/benches/BenchTableView.h"
#include "level/benches/UpgradeManager.h"
#include "level/people/PlayerWorker.h"
#include "level/street/DecalPlacer.h"
#include "level/street/MovingCustomerSpawner.h"
#include "level/street/Passenger.h"
#include "level/street/Patrol.h"
#include "level/street/Traffic.h"
#include "level/street/TrafficLight.h"

TEST_CASE("nobody is on the crossing when cars are, however often the light is tapped") {
  TestRestaurant restaurant(2, false);
  const float scale = ModelLibrary::Get().Scale();
  auto& crossing = *restaurant.manager->scene->Plan().crossing;
  auto& light = *AllOf<TrafficLight>().front();
  auto& cars = AllOf<Traffic>().front()->Owner().Children();
  REQUIRE(cars.size() == 3);
  auto IsAt = [&](const SceneObject& who, float reachX, float reachZ) {
    Vector3 way = who.Position() * (1 / scale) - crossing.at.At();
    return std::abs(way.x) < reachX && std::abs(way.z) < reachZ;
  };
  int carsSeen = 0, walkersSeen = 0, waiting = 0;
  float nearest = 100;
  for (int i = 0; i < 20000; ++i) {
    Loop::Frame(0.05);
    if (i % 330 == 0) light.OnClick();
    waiting += light.CurrentState() == TrafficLightState::Waiting;
    int onFoot = 0, driving = 0;
    // Whoever goes round those who wait for the light steps on the edge of the road.
    for (auto* walker : AllOf<Patrol>()) onFoot += IsAt(walker->Owner(), 1, 1.2f);
    for (auto* car : cars) driving += IsAt(*car, 1, 2);
    carsSeen += driving;
    walkersSeen += onFoot;
    if (onFoot * driving > 0) FAIL("somebody is run over after ", i, " frames");
    for (auto* car : cars)
      for (auto* other : cars)
        if (car != other && std::abs(car->Position().x) < 10 * scale)
          nearest = std::min(nearest, (car->Position() - other->Position()).Length() / scale);
  }
  CHECK(carsSeen > 100);
  CHECK(walkersSeen > 100);
  CHECK(waiting > 10);
  CHECK(nearest > 2.8f);  // a van is 2.7 long
}

TEST_CASE("a light changes in turn, and at once when it is tapped") {
  TestRestaurant restaurant(2, false);
  for (auto* part : {"traffic", "passer-by"})
    while (auto* passer = Scene::Get().Root().FindObject(part)) {
      passer->Destroy();
      restaurant.Wait(0.01);
    }
  auto& light = *AllOf<TrafficLight>().front();
  auto first = light.CurrentState();
  restaurant.Wait(10.2);
  auto second = light.CurrentState();
  CHECK(first != second);
  restaurant.Wait(4);
  light.OnClick();
  CHECK(light.CurrentState() == first);
  restaurant.Wait(9.5);
  CHECK(light.CurrentState() == first);
  restaurant.Wait(1);
  CHECK(light.CurrentState() == second);
}

TEST_CASE("sand keeps the steps of fingers for a while") {
  TestRestaurant restaurant(1, false);
  ScreenRoot::Get().SetWindow({1080, 1920});
  auto& sand = *AllOf<DecalPlacer>().front();
  Vector3 place = LevelScene::ToWorld(restaurant.manager->scene->Plan().footprints->at);
  ClickManager::Get()->TryMoveCameraToObject(place);
  restaurant.Wait(2);
  for (float x : {0.3f, -0.4f}) CHECK(Tap(place + Vector3{x, 0, 0}));
  restaurant.Wait(1);
  REQUIRE(sand.Owner().Children().size() == 2);
  CHECK((sand.Owner().Children()[0]->WorldPosition() - place).Length() < 0.5f);
  restaurant.Wait(21);
  CHECK(sand.Owner().Children().empty());
}

TEST_CASE("footprints follow the finger's walk, left and right") {
  TestRestaurant restaurant(1, false);
  ScreenRoot::Get().SetWindow({1080, 1920});
  auto& sand = *AllOf<DecalPlacer>().front();
  Vector3 place = LevelScene::ToWorld(restaurant.manager->scene->Plan().footprints->at);
  ClickManager::Get()->TryMoveCameraToObject(place);
  restaurant.Wait(2);
  RandomHelper::Script({50, 50, 50, 50});
  for (int i = 0; i < 4; ++i) CHECK(Tap(place + Vector3{-0.6f + 0.3f * float(i), 0, 0}));
  auto& feet = sand.Owner().Children();
  REQUIRE(feet.size() == 4);
  auto beside = [&](int i) { return feet[size_t(i)]->WorldPosition().z - place.z; };
  CHECK(beside(2) * beside(3) < 0);
  Vector3 toes = feet[3]->WorldTurn() * Vector3{0, 0, 1};
  CHECK(toes.x > 0.8f);
}

TEST_CASE("who is tapped answers") {
  TestRestaurant restaurant(1, false);
  ScreenRoot::Get().SetWindow({1080, 1920});
  restaurant.Wait(1);
  auto& player = *restaurant.manager->GetPlayer();
  CHECK(Tap(player.Owner().WorldPosition() + Vector3{0, 0.9f * ModelLibrary::Get().Scale(), 0}));
  restaurant.Wait(0.2);
  CHECK(player.GetAnimator().ClipName() == "giggle");
}

TEST_CASE("a cook who stands before a stove leaves it the taps") {
  TestRestaurant restaurant(1, false);
  ScreenRoot::Get().SetWindow({1080, 1920});
  restaurant.Build(0, 1);
  restaurant.Wait(2);
  Bench* clicked = nullptr;
  Subscriber listener;
  LevelNews::Get().benchClicked.Subscribe(&listener, [&](Bench& bench) { clicked = &bench; });
  auto& stove = *restaurant.manager->benches.front()->tables.front();
  Vector3 place = stove.myView->Shown()->Find<Collider>()->WorldBounds().Centre();
  auto& cook = restaurant.manager->GetPlayer()->Owner();
  Vector3 towardsCamera = (CameraView::Main()->Owner().WorldPosition() - place).Normalized();
  const float scale = ModelLibrary::Get().Scale();
  cook.SetWorldPosition(place + towardsCamera * scale - Vector3{0, 0.6f * scale, 0});
  auto isInFront = [&] {
    auto& screen = ScreenRoot::Get();
    return &screen.HitLevel(screen.PointOver(place) * screen.PixelsPerUnit())->collider->Owner() == &cook;
  };
  cook.Find<Collider>()->givesWay = false;
  CHECK(isInFront());
  cook.Find<Collider>()->givesWay = true;
  CHECK_FALSE(isInFront());
  CHECK(Tap(place));
  CHECK(clicked == restaurant.manager->benches.front().Get());
}

TEST_CASE("a boat brings guests for its seats, waits and takes them home") {
  TestRestaurant restaurant(1, false);
  auto& manager = *restaurant.manager;
  auto& boat = *AllOf<MovingCustomerSpawner>().front();
  int stops = 0;
  for (bool was = false; stops < 3; was = boat.IsAtStop()) {
    restaurant.Wait(0.5);
    stops += boat.IsAtStop() && !was;
  }
  CHECK(AllOf<Passenger>().empty());  // there are no seats for them yet

  restaurant.Build(0, 10);
  manager.AddTable(3, false, 1);
  CHECK(manager.SeatsToFill(1) == 2);
  Subscriber listener;
  int served = 0;
  LevelNews::Get().customerServed.Subscribe(&listener, [&](Customer&) { ++served; });
  auto WaitUntil = [&](auto isSo) {
    for (int i = 0; i < 1200 && !isSo(); ++i) restaurant.Wait(0.1);
    return isSo();
  };
  REQUIRE(WaitUntil([&] { return AllOf<Passenger>().size() == 2; }));
  std::vector<Ref<Passenger>> guests;
  for (auto* guest : AllOf<Passenger>()) guests.push_back(guest);
  CHECK(guests[0]->Owner().Parent() == &boat.Deck());
  REQUIRE(WaitUntil([&] { return served == 1; }));
  restaurant.Wait(8);
  if (served == 1) CHECK(boat.IsAtStop());  // for the other one
  REQUIRE(WaitUntil([&] { return served == 2; }));
  CHECK(manager.SeatsToFill(1) == 2);
  REQUIRE(WaitUntil([&] { return !boat.IsAtStop(); }));
  for (auto& guest : guests) CHECK(guest->Owner().Parent() == &boat.Deck());
  REQUIRE(WaitUntil([&] { return !guests[0] && !guests[1]; }));
  CHECK(AllOf<Passenger>().size() == 2);  // others
}

TEST_CASE("after a start the boat's first trip brings guests for the tables that were bought") {
  TestRestaurant restaurant(1, false);
  LevelHelper::Get().AddMoney(1e30);
  auto& upgrades = UpgradeStorage::Get().All();
  auto table = std::ranges::find(upgrades, 1, &UpgradeData::spawnerIndex);
  REQUIRE(table != upgrades.end());
  UpgradeManager::Get().Upgrade(*table);
  restaurant.KillAndRestart();
  restaurant.Wait(0.1);
  CHECK(AllOf<Passenger>().size() == 2);
}

TEST_CASE("who strolls over the market may go anywhere next") {
  TestRestaurant restaurant(101, false);
  auto& street = restaurant.manager->scene->Plan().street;
  auto& round = *std::ranges::find(street, true, &LevelPlan::Street::random);
  auto& points = round.points;
  auto* stroller = AllOf<Patrol>().end()[-round.count];  // the others stand beside the points
  std::vector<size_t> visited;
  for (int i = 0; i < 6000; ++i) {
    restaurant.Wait(0.1);
    for (size_t point = 0; point < points.size(); ++point) {
      Vector3 way = stroller->Owner().Position() - LevelScene::ToWorld(points[point].at);
      if (way.Length() < 0.05f && (visited.empty() || visited.back() != point)) visited.push_back(point);
    }
  }
  CHECK(std::set(visited.begin(), visited.end()).size() == points.size());
  auto isRound = [&](size_t from, size_t to) { return to == (from + 1) % points.size(); };
  CHECK(std::ranges::adjacent_find(visited, std::not_fn(isRound)) != visited.end());
}

TEST_CASE("somebody rests on the bench in the street, and goes on") {
  TestRestaurant restaurant(3, false);
  Spot bench;
  for (auto& round : restaurant.manager->scene->Plan().street)
    for (auto& point : round.points)
      if (point.pose == "sit") bench = point.at;
  auto SitsThere = [&] {
    return std::ranges::any_of(AllOf<Patrol>(), [&](auto* passer) {
      Vector3 way = passer->Owner().Position() - LevelScene::ToWorld(bench);
      return way.Length() < 0.01f && passer->GetAnimator().ClipName() == "sit";
    });
  };
  int changes = 0;
  for (bool sat = false; changes < 4 && Time::Now() < 300; restaurant.Wait(0.5))
    if (std::exchange(sat, SitsThere()) != sat) ++changes;
  CHECK(changes == 4);
}
