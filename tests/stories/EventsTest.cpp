// The restaurants of the calendar, from the first to the last minute of their events.
#include <doctest/doctest.h>

#include "engine/base/Time.h"
#include "game/base/TableTexts.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "level/Level.h"
#include "stories/Player.h"
#include "ui/loader/LoaderWindow.h"

namespace {

struct EventPlayer : Player {
  explicit EventPlayer(const char* date) : Player(Utility::UnixTimeFromText(date)) {
    auto& record = PlayerUserStorage::Get();
    record.GetData().level = 5;
    record.GetData().cityID = CityStorage::Get().GetCityByLevel(5);
    record.GetData().cityPassed = {1};
    record.UpdateItem(record.GetData());
    KillAndRestart();
    CloseAll();
  }
  void CloseAll() {  // offers come by themselves
    for (Wait(2); Tap("closeButton") || Tap("close");) Wait(1);
  }
  void WaitForLevel(int level) {
    Wait(0.2);
    REQUIRE(WaitFor([&] { return Level::Get() && Level::Get()->Id() == level && !LoaderWindow::Get(); }, 1 / 30.));
  }
};

}  // namespace

TEST_CASE("a tap on the event's button leads into its restaurant, and one on its house leads home") {
  EventPlayer player("2027-01-08 08:00:00");
  player.Look("event-button");
  REQUIRE(player.Tap("left.root"));
  REQUIRE(player.WaitToSee("enterBtn"));
  CHECK(player.Reads("timer") == "Ends in 6d 23h");
  player.Look("event-info");
  REQUIRE(player.Tap("enterBtn"));
  player.WaitForLevel(101);
  REQUIRE(player.WaitToSee("_buttonText"));
  player.Look("event-splash");
  player.CloseAll();
  player.Look("event-played");
  REQUIRE(player.Tap("homeButton"));
  player.WaitForLevel(5);
}

TEST_CASE("who is in the restaurant when its event ends comes home and hears how it went") {
  EventPlayer player("2027-01-08 08:00:00");
  REQUIRE(player.Tap("left.root"));
  REQUIRE(player.WaitToSee("enterBtn"));
  REQUIRE(player.Tap("enterBtn"));
  player.WaitForLevel(101);
  REQUIRE(player.WaitToSee("_buttonText"));
  player.CloseAll();
  PlayerUserStorage::Get().SetPreviousEventQuest(7);
  Time::DriveByHand(Utility::UnixTimeFromText("2027-01-15 07:49:58"));
  player.Wait(1);
  CHECK(LevelIsInEventState::IsInEvent());
  player.Wait(4);
  player.WaitForLevel(5);
  for (player.Wait(3); !player.Sees("_eventFinishedText"); player.Wait(2)) REQUIRE(player.Tap("closeButton"));
  CHECK(player.Reads("_resultText") == "Goals reached: 7 of 12");
  player.Look("event-results");
}
