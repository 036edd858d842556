#include <doctest/doctest.h>

#include "engine/animation/Figure.h"
#include "engine/objects/Scene.h"
#include "engine/render/ModelLibrary.h"
#include "engine/ui/LivePicture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "stories/Newcomer.h"

namespace {

std::vector<Figure*> People() {
  std::vector<Figure*> people;
  Scene::Get().Root().CollectBelow(people);
  return people;
}

}  // namespace

TEST_CASE("guests come to the pier café, sit down, eat and go") {
  Player player;
  player.Wait(25);
  size_t sitting = 0;
  for (auto* person : People()) sitting += person->GetAnimator().ClipName() == "sit";
  CHECK(sitting >= 2);
  player.Look("story-guests");
  player.Wait(600, 0.1);
  CHECK(People().size() > 5);
  CHECK(People().size() < 25);
}

TEST_CASE("a window opens from the dock, scrolls under the finger and closes") {
  Player player;
  player.Wait(1);
  LockedButtonController::Get().OpenButtonSilently(TutorialUnlockButtonType::ShopButton);
  REQUIRE(player.Tap("dock.myLockedButton", 1));
  player.Wait(0.5);
  REQUIRE(player.Sees("list"));
  auto& list = *player.Find("list");
  Vector2 before = list.ContentShift();
  player.Look("story-window");
  player.Drag({270, 700}, {270, 400}, 0.2);
  player.Wait(1);
  CHECK(list.ContentShift().y < before.y);
  REQUIRE(player.Tap("closeButton"));
  player.Wait(0.5);
  CHECK_FALSE(player.Sees("list"));
}

TEST_CASE("the outfit window shows the player's cook, alive, and takes the picture along") {
  Player player;
  player.Wait(1);
  size_t before = Stage::Get().cameras.size();
  LockedButtonController::Get().OpenButtonSilently(TutorialUnlockButtonType::WearWindowButton);
  REQUIRE(player.Tap("dock.myLockedButton", 4));
  REQUIRE(player.WaitToSee("playerRawImage"));
  auto& picture = *player.Find("playerRawImage")->Find<LivePicture>();
  CHECK(picture.At(0).GetAnimator().ClipName() == "idle");
  std::weak_ptr<RenderTexture> texture = picture.Texture();
  CHECK_FALSE(texture.expired());
  player.Look("story-outfit");
  player.Drag({220, 300}, {320, 300}, 0.2);
  player.Look("story-outfit-turned");
  REQUIRE(player.Tap("closeButton"));
  player.Wait(0.5);
  CHECK(texture.expired());
  CHECK(Stage::Get().cameras.size() == before);
}

TEST_CASE("the level follows the finger, glides on and comes back from beyond its end") {
  Player player;
  auto Height = [] { return ScreenRoot::Get().PointOver({}).y; };  // of the level's middle on the screen
  float start = Height();
  player.Drag({270, 500}, {270, 600}, 0.2);
  float dragged = Height();
  CHECK(dragged > start + 150);
  player.Wait(2);
  CHECK(Height() > dragged + 20);

  player.KillAndRestart();
  CHECK(Height() == doctest::Approx(start).epsilon(0.01));
}

TEST_CASE("buttons of features that come later say where they open") {
  Newcomer player;
  CHECK(player.Tap("dock.myLockedButton", 1));
  player.Wait(0.5);
  CHECK(player.Reads("_soonText") == "Opens in restaurant 1-2");
  CHECK_FALSE(player.Sees("list"));
}

TEST_CASE("the first guest's order brings a bench, and the bench pays for its next level") {
  Player player;
  auto& bench = *Manager::Get()->benches[0];
  REQUIRE(WaitFor([&] { return bench.CanUpgrade(); }, 1 / 30.));
  REQUIRE(Tap(bench.plan.arrow * ModelLibrary::Get().Scale()));
  player.Wait(0.5);
  player.Look("story-install");
  REQUIRE(player.Tap("installButton"));
  player.Wait(2);
  REQUIRE(Tap(LevelScene::ToWorld(bench.plan.places[0].at, 0.4f)));
  REQUIRE(WaitFor([&] { return bench.CanUpgrade(); }, 1 / 30.));
  REQUIRE(Tap(LevelScene::ToWorld(bench.plan.places[0].at, 0.4f)));
  player.Wait(0.5);
  REQUIRE(player.Tap("upgradeButton"));
  player.Look("story-upgrade");
  CHECK(bench.Lvl() == 2);
  player.KillAndRestart();
  CHECK(Manager::Get()->benches[0]->Lvl() == 2);
}
