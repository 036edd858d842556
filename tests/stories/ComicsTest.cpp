#include <doctest/doctest.h>

#include "comics/StoryComics.h"
#include "comics/StudioComicsWindow.h"
#include "engine/input/BackKey.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "game/level/ComicsWindows.h"
#include "level/Manager.h"
#include "stories/Player.h"

namespace {

// The number of the picture that is seen, from 1; 0: none.
int Seen() {
  auto frames = FindElements(ScreenRoot::Get(), "_frames");
  for (size_t i = 0; i < frames.size(); ++i) {
    if (frames[i]->IsActiveInTree()) return int(i) + 1;
  }
  return 0;
}

void Open(Player& player, int comicsId) {
  ComicsWindows::Get().ShowComicsWindow(comicsId);
  REQUIRE(WaitFor([] { return Seen() == 1; }, 1 / 30.));
  player.Wait(0.2);
}

bool TapAnywhere(Player& player) {
  const bool isTapped = Tap(ElementOf(*WindowController::Get().ActiveWindow()));
  player.Wait(0.1);
  return isTapped;
}

}  // namespace

TEST_CASE("a comic goes on by itself, and each tap brings the next picture") {
  Player player;
  Manager::Get()->CanSpawnCustomers = false;
  Open(player, 1);
  CHECK_FALSE(Manager::Get()->CanSpawnCustomers);
  CHECK(BackKey::Get().Press());

  SUBCASE("without a tap") {
    for (int picture = 1; picture <= 4; ++picture) {
      CHECK(Seen() == picture);
      player.Look("story-comics-" + std::to_string(picture));
      player.Wait(2.1);
    }
    player.Wait(5);
    CHECK(Seen() == 4);
  }
  SUBCASE("with taps, also while a picture rests") {
    player.Wait(0.8);
    for (int picture = 2; picture <= 4; ++picture) {
      CHECK(TapAnywhere(player));
      CHECK(Seen() == picture);
    }
    player.Wait(1.8);
    CHECK(Seen() == 4);
    CHECK(TapAnywhere(player));
  }
  CHECK(TapAnywhere(player));
  player.Wait(0.5);
  CHECK_FALSE(StartComicsWindow::Get());
  CHECK(Manager::Get()->CanSpawnCustomers);
}

TEST_CASE("the pictures of an event's story move one after another; a tap hurries them") {
  Player player;
  StudioComicsWindow::ShowAsync(WindowPriority::First).Forget();
  REQUIRE(WaitFor([&] { return player.Sees("second"); }, 1 / 30.));
  player.Wait(0.5);
  auto Shows = [&](const char* panel) { return player.Find(panel)->alpha > 0; };
  CHECK(Shows("first"));
  CHECK_FALSE(Shows("second"));
  player.Look("story-studio-1");
  REQUIRE(WaitFor([&] { return Shows("second"); }, 1 / 30.));
  CHECK_FALSE(Shows("third"));
  CHECK(TapAnywhere(player));
  CHECK(Shows("third"));
  CHECK_FALSE(player.Sees("continueGo"));
  player.Wait(3);
  CHECK(player.Sees("continueGo"));
  player.Look("story-studio-2");
  CHECK(TapAnywhere(player));
  player.Wait(0.5);
  CHECK_FALSE(StudioComicsWindow::Get());
}
