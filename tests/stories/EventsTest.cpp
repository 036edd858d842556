// The restaurants of the calendar, from the first to the last minute of their events.
#include <doctest/doctest.h>

#include "engine/base/Time.h"
#include "engine/ui/Tap.h"
#include "game/base/TableTexts.h"
#include "game/events/ActionController.h"
#include "game/events/progress/ProgressEventInvestorUserStorage.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "level/Level.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "stories/Player.h"
#include "ui/WindowController.h"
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
  void CloseAll() {  // offers come by themselves, and stories are told
    auto& windows = WindowController::Get();
    Wait(2);
    for (int i = 0; i < 60 && windows.AnyWindowIsOpenedOrLoading(); ++i) {
      if (!Tap("closeButton") && !Tap("close") && !Tap("continueGo")) windows.HideAllOpenedWindows();
      Wait(1);
    }
    REQUIRE_FALSE(windows.AnyWindowIsOpened());
  }
  void EnterEvent(int level) {
    REQUIRE(Tap("left.root"));
    Wait(1);
    REQUIRE((Tap("enterBtn") || Tap("acceptButton")));  // the pier has an invitation of its own
    WaitForLevel(level);
    CloseAll();
  }
  void SleepUntil(const char* date) {
    KillAndRestart(Utility::UnixTimeFromText(date) - Time::DeviceUtc());
    CloseAll();
  }
  void PlayUntil(const char* date) { Wait(Utility::UnixTimeFromText(date) - Time::DeviceUtc(), 0.1); }
  // After a start: in the database, too.
  static void CheckNothingIsLeft(int level) {
    CHECK(LevelUserStorage::Get().GetDataOrCreateNew(level, false) == nullptr);
    CHECK(PlayerUserStorage::Get().GetEventTokens().count == 0);
    CHECK(ProgressEventUserStorage::Get().All().Count() == 0);
    CHECK(ProgressEventInvestorUserStorage::Get().All().Count() == 0);
    CHECK(ProgressEventManagerUserStorage::Get().All().Count() == 0);
  }
  static bool HasNothing() {
    return LevelHelper::Get().MyCurrencyProperty().Get().count < 100 &&
           !Manager::Get()->benches[0]->isOpened() &&
           PlayerHelper::Get().EventTokensProperty().Get().count == 0;
  }
  // The first goal asks for a level of the first bench.
  void ReachGoal() {
    auto& bench = *Manager::Get()->benches[0];
    LevelHelper::Get().AddMoney(1e9);
    REQUIRE(::Tap(bench.plan.arrow * ModelLibrary::Get().Scale()));
    Wait(0.5);
    REQUIRE(Tap("installButton"));
    Wait(1);
    auto& goals = ActionController::Get();
    for (int i = 0; i < 20 && goals.CurrentQuestIndex() == 0; ++i) bench.Upgrade();
    CHECK(goals.CurrentQuestIndex() == 1);
  }
  void WaitForLevel(int level) {
    Wait(0.2);
    REQUIRE(WaitFor([&] { return Level::Get() && Level::Get()->Id() == level && !LoaderWindow::Get(); },
                    1 / 30.));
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

TEST_CASE("events are played to their last minute, killed on the way, and the next one begins from nothing") {
  EventPlayer player("2027-01-08 08:00:00");
  struct Event {
    int level;
    const char *lastMinutes, *lastSeconds;
    bool isKilledAtTheEnd;
    const char* results;
  };
  for (auto& [level, lastMinutes, lastSeconds, isKilledAtTheEnd, results] :
       {Event{101, "2027-01-15 07:47:00", "2027-01-15 07:49:55", false, "Goals reached: 1 of 12"},
        Event{102, "2027-01-22 07:47:00", "2027-01-22 07:49:55", true, "Goals reached: 1 of 10"}}) {
    CAPTURE(level);
    player.EnterEvent(level);
    CHECK(player.HasNothing());
    player.ReachGoal();
    PlayerHelper::Get().AddMoney(CurrencyType::EventToken, 5, "gift");

    player.SleepUntil(lastMinutes);
    player.EnterEvent(level);
    CHECK(Manager::Get()->benches[0]->isOpened());
    player.PlayUntil(lastSeconds);
    CHECK(LevelIsInEventState::IsInEvent());
    if (isKilledAtTheEnd) {
      player.KillAndRestart(60);
    } else {
      player.Wait(8);
      player.WaitForLevel(5);
    }
    double money = LevelHelper::Get().MyCurrencyProperty().Get().count;
    for (player.Wait(3); !player.Sees("_eventFinishedText"); player.Wait(2))
      REQUIRE(player.Tap("closeButton"));
    CHECK(player.Reads("_resultText") == results);
    CHECK(player.Sees("prize.icon"));
    player.Look("event-results-" + std::to_string(level));
    REQUIRE(player.Tap("enterBtn"));

    player.KillAndRestart(900);
    player.CloseAll();
    CHECK_FALSE(player.Sees("_eventFinishedText"));
    CHECK(LevelHelper::Get().MyCurrencyProperty().Get().count >= money);
    player.CheckNothingIsLeft(level);
  }
}

TEST_CASE(
    "tokens and stages of the pier become gems and prizes once, though the game is killed while it tells") {
  for (bool playsToTheEnd : {false, true}) {
    CAPTURE(playsToTheEnd);
    EventPlayer player("2027-01-01 08:00:00");
    player.EnterEvent(103);
    Manager::Get()->benches[0]->Install();
    PlayerHelper::Get().AddMoney(CurrencyType::EventToken, 100, "gift");  // 40 for a gem
    ProgressEventUserStorage::Get().GetData().SetStage(3);                // the second brought three gems
    auto gems = [] { return PlayerHelper::Get().MyHardProperty().Get().count; };
    double before = gems();
    if (playsToTheEnd) {
      player.SleepUntil("2027-01-08 07:47:00");
      player.EnterEvent(103);
      player.PlayUntil("2027-01-08 07:49:55");
      CHECK(LevelIsInEventState::IsInEvent());
      player.Wait(8);
      player.WaitForLevel(5);
    } else {
      player.KillAndRestart(Utility::UnixTimeFromText("2027-01-08 08:05:00") - Time::DeviceUtc());
      LevelController::Get().SwitchEventState(false);  // somebody is quick: the next event has to wait
    }
    for (player.Wait(3); !player.Sees("hardCountText"); player.Wait(2)) REQUIRE(player.Tap("closeButton"));
    CHECK(player.Reads("hardCountText") == "3");
    CHECK(gems() == before + 6);
    player.Look("event-tokens");
    REQUIRE(player.Tap("closeButton"));
    REQUIRE(player.WaitToSee("bigInfoViewsContainer"));
    CHECK(player.Reads("bigInfoViewsContainer.countText") == "x3");
    player.Look("event-prizes");
    player.KillAndRestart();
    player.CloseAll();
    CHECK(gems() == before + 6);
    player.CheckNothingIsLeft(103);
  }
}
