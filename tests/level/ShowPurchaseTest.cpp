#include <doctest/doctest.h>

#include "engine/input/Finger.h"
#include "engine/ui/ScreenRoot.h"
#include "game/restaurants/UpgradeStorage.h"
#include "level/ClickManager.h"
#include "level/LevelController.h"
#include "level/SpawnedBox.h"
#include "level/TestRestaurant.h"
#include "level/benches/UpgradeManager.h"
#include "level/tables/Table.h"

namespace {

// The player stands in the kitchen. Far in front are the tables, far behind is the street.
struct Buyer : TestRestaurant {
  Buyer() {
    ScreenRoot::Get().SetWindow({1080, 1920});
    Wait(0.1);
    home = Middle();
  }
  SpawnedBox& Buy(float z) {
    return SpawnedBox::Place(manager->scene->Owner(), {0, z}, ModelLibrary::Get().Make("arrivingCrate"));
  }
  float Middle() const { return ClickManager::Get()->Middle().z; }
  bool IsHome() const { return Middle() == doctest::Approx(home).epsilon(0.01); }
  static bool IsSeen(const SpawnedBox& crate) { return ClickManager::IsSeen(crate.Owner().WorldPosition()); }
  void Scroll(float way) {
    finger.Press({540, 900});
    finger.MoveTo({540, 900 + way});
    Wait(0.5);
    finger.Lift();
  }

  Bench& bench = *manager->benches[0];
  const float front = manager->scene->Plan().camera.front, back = manager->scene->Plan().camera.back;
  float home = 0;
  Finger finger;
};

}  // namespace

TEST_CASE("the camera leads the player from one purchase to the next, and back") {
  Buyer player;
  player.Buy(0);  // in sight: it can wait
  auto &first = player.Buy(player.front - 6), &second = player.Buy(player.front - 7),
       &last = player.Buy(player.back + 6);
  player.Wait(2);
  CHECK(player.IsSeen(first));
  first.Click();
  player.Wait(5);
  CHECK(player.IsSeen(second));
  second.Click();
  player.Wait(5);
  CHECK(player.IsSeen(last));
  last.Click();
  player.Wait(5);
  CHECK(player.IsHome());
}

TEST_CASE("a table that comes without a crate is shown for a moment") {
  Buyer player;
  auto& upgrade = *UpgradeStorage::Get().GetObjectByID(5);
  REQUIRE_FALSE(upgrade.needBox);
  auto& table = *player.manager->tables[size_t(upgrade.index)];
  auto isSeen = [&] { return ClickManager::IsSeen(LevelScene::ToWorld(table.plan.at)); };
  REQUIRE_FALSE(isSeen());
  UpgradeManager::Get().Upgrade(upgrade);
  player.Wait(2);
  CHECK(isSeen());
  player.Wait(3);
  CHECK(player.IsHome());
}

TEST_CASE("whoever is at a bench is shown his purchases when he leaves the last one") {
  Buyer player;
  auto& next = *player.manager->benches[1];
  player.bench.SetChosen(true);
  auto& crate = player.Buy(player.front - 6);
  player.Wait(2);
  CHECK(player.IsHome());
  player.finger.Press({540, 900});  // a tap closes one bubble as it begins, and opens another as it ends
  player.bench.SetChosen(false);
  player.Wait(0.1);
  next.SetChosen(true);
  player.finger.Lift();
  player.Wait(2);
  CHECK(player.IsHome());
  next.SetChosen(false);
  player.Wait(2);
  CHECK(player.IsSeen(crate));
}

TEST_CASE("the camera stays where a closed crate can be tapped that was out of reach before") {
  Buyer player;
  auto &low = player.Buy(player.front - 4.5f), &last = player.Buy(player.front - 9);
  player.Scroll(-900);
  player.Wait(2);
  player.Scroll(900);
  player.Wait(2);
  float home = player.Middle();
  auto& another = player.Buy(player.front - 8);
  player.Wait(3);
  another.Click();
  last.Click();
  player.Wait(5);
  CHECK(player.Middle() != doctest::Approx(home).epsilon(0.01));
  low.Click();
  player.Wait(5);
  CHECK(player.Middle() == doctest::Approx(home).epsilon(0.01));
}

TEST_CASE("whoever moves on is left alone") {
  Buyer player;
  auto& crate = player.Buy(player.front - 6);
  SUBCASE("scrolling when it comes") {
    player.Scroll(200);
    player.Wait(2);
    CHECK_FALSE(player.IsSeen(crate));
  }
  SUBCASE("scrolling while he is there") {
    player.Wait(2);
    player.Scroll(200);
  }
  SUBCASE("opening a bench there") {
    player.Wait(2);
    player.bench.SetChosen(true);
    player.Wait(2);
    player.bench.SetChosen(false);
  }
  player.Wait(2);
  float there = player.Middle();
  CHECK_FALSE(player.IsHome());
  crate.Click();
  player.Wait(5);
  CHECK(player.Middle() == there);
}

TEST_CASE("the camera stops where the player opens a bench on the way") {
  Buyer player;
  player.Buy(player.front - 6);
  while (player.IsHome()) player.Wait(1 / 30.);
  player.bench.SetChosen(true);
  player.Wait(1 / 30.);
  float there = player.Middle();
  player.Wait(2);
  CHECK(player.Middle() == there);
}

TEST_CASE("the camera sets out when the level has shown itself") {
  Buyer player;
  auto& crate = player.Buy(player.front - 6);
  LevelController::Get().DisableView();
  player.Wait(2);
  LevelController::Get().EnableView();
  CHECK(player.IsHome());
  player.Wait(2);
  CHECK(player.IsSeen(crate));
}

TEST_CASE("what is bought after moving on is shown again") {
  Buyer player;
  auto& first = player.Buy(player.front - 6);
  player.Wait(2);
  REQUIRE(player.IsSeen(first));
  SUBCASE("by a scroll") { player.Scroll(600); }
  SUBCASE("on the way back, to a bench") {
    first.Click();
    while (player.Middle() > player.home + 0.5f) player.Wait(1 / 30.);
    player.bench.SetChosen(true);
  }
  auto& next = player.Buy(player.front - 7);
  player.Wait(2);
  CHECK_FALSE((player.bench.IsChosen() && player.IsSeen(next)));
  player.bench.SetChosen(false);
  player.Wait(3);
  CHECK(player.IsSeen(next));
}

TEST_CASE("a flight that goes on under a tap is no scrolling") {
  Buyer player;
  player.bench.SetChosen(true);
  auto& crate = player.Buy(player.front - 6);
  ClickManager::Get()->TryMoveCameraToObject(Vector3{0, 0, player.home - 6});  // to the bubble
  player.finger.Press({540, 900});
  player.bench.SetChosen(false);
  player.Wait(0.2);
  player.finger.Lift();
  player.Wait(3);
  CHECK(player.IsSeen(crate));
}

TEST_CASE("the camera stays while the player taps one thing after the other") {
  Buyer player;
  player.Buy(player.front - 6);
  for (int i = 0; i < 5; ++i) {
    player.finger.Press({540, 900});
    player.Wait(0.1);
    player.finger.Lift();
    player.Wait(0.4);
    CHECK(player.IsHome());
  }
}
