// The player comes back day after day, for the calendar, the wheel and the gift basket.
#include <doctest/doctest.h>

#include "days/EasterEggController.h"
#include "days/MarathonButton.h"
#include "days/MarathonWindow.h"
#include "days/ThreeDaysRewardWidget.h"
#include "days/ThreeDaysRewardWindow.h"
#include "days/WheelOfFortuneButton.h"
#include "days/WheelOfFortuneWindow.h"
#include "engine/base/Time.h"
#include "engine/tasks/Application.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "equipment/chests/ChestWindow.h"
#include "game/base/ServerTime.h"
#include "game/benches/LevelBenches.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "level/Level.h"
#include "stories/Player.h"

namespace {

constexpr double kDay = 86400;

double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
PlayerMarathon& Calendar() { return PlayerUserStorage::Get().GetPlayerMarathon(); }

// The wheel turns only for a restaurant that earns.
struct Benches : LevelBenches {
  double GetTotalSumPerSecond(EBenchRevenueConditionType) override { return 10; }
};

// The first of its sectors that gives such a prize.
void LetTheWheelShow(WheelOfFortuneRewardType prize) {
  bool isReached = false;
  auto& wheels = WheelOfFortuneStorage::Get();
  for (auto& sector : wheels.RowToChange(wheels.GetObject()->id)->rewards) {
    isReached = isReached || sector.rewardType == prize;
    sector.probability = isReached ? 1 : 0;
  }
}

// Once the wheel turns: the seconds until it can be spun again.
double UntilButtonsReturn(Player& player) {
  double start = Time::Now();
  REQUIRE_FALSE(player.Sees("_rotationButtons"));
  REQUIRE(WaitFor([&] { return player.Sees("_rotationButtons"); }, 1 / 30.));
  return Time::Now() - start;
}

struct Regular : Player {
  explicit Regular(int level) {
    auto& players = PlayerUserStorage::Get();
    players.GetData().level = level;
    players.GetData().cityID = CityStorage::Get().GetCityByLevel(level);
    if (level > 3) players.GetData().cityPassed = {1};
    players.UpdateItem(players.GetData());
    KillAndRestart();
  }
  bool IsShownCalendar() {
    Wait(1);
    if (!Sees("takeGO")) Tap("closeButton");  // of an offer that came first
    return WaitToSee("takeGO");
  }
  void CloseWindows() {
    Wait(1);
    while (WindowController::Get().AnyWindowIsOpenedOrLoading()) {
      Tap("closeButton");
      Wait(1);
    }
  }
  template <class Button>
  void OpenFromToday() {
    REQUIRE(Tap("todayButton"));
    Wait(0.5);
    Look(std::string("days today"));
    auto* button = ScreenRoot::Get().FindBelow<Button>();
    REQUIRE(button);
    REQUIRE(::Tap(ElementOf(*button)));
  }
};

}  // namespace

TEST_CASE("the calendar opens by itself while a gift waits, and what was taken stays taken") {
  Regular player(3);
  REQUIRE(player.IsShownCalendar());
  player.Look("days calendar 1");
  REQUIRE(player.Tap("closeButton"));
  player.Wait(1);
  CHECK_FALSE(MarathonWindow::Get());

  player.KillAndRestart(kDay);
  player.KillAndRestart(kDay);
  REQUIRE(player.IsShownCalendar());
  player.Look("days calendar 3");
  double gems = Gems();
  REQUIRE(player.Tap("takeGO"));
  CHECK(Calendar().rewardReceived);
  CHECK(Calendar().notReceivedDays == -1);
  player.Wait(0.5);
  player.Look("days calendar gifts of three days");
  player.KillAndRestart();
  CHECK(Gems() == gems + 2);  // of the third day; the first gave a chest, the second money
  CHECK(Calendar().rewardReceived);
  player.Wait(1);
  CHECK_FALSE(MarathonWindow::Get());

  player.OpenFromToday<MarathonButton>();
  REQUIRE(player.WaitToSee("adButton"));
  player.Look("days calendar once more");
  REQUIRE(player.Tap("adButton", 1));  // the first is the HUD's
  REQUIRE(WaitFor([] { return Calendar().adRewardReceived; }, 1 / 30.));
  player.Wait(0.4);
  player.Look("days calendar gift flies");
  CHECK(Gems() == gems + 4);
  player.KillAndRestart();
  CHECK(Gems() == gems + 4);

  // A clock that the player sets while the game rests brings no new day.
  Run::Get<Application>().SetFocus(false);
  player.backend.Behave("ping", {.answer = R"({"diffTime": -86400})"});
  Time::DriveByHand(Time::DeviceUtc() + kDay);
  Run::Get<Application>().SetFocus(true);
  player.Wait(3);
  CHECK(Calendar().rewardReceived);
  player.OpenFromToday<MarathonButton>();
  REQUIRE(player.WaitToSee("timerGO"));
  player.Look("days calendar done");
}

TEST_CASE("a new restaurant promises no free spin before it earns") {
  Regular player(4);
  player.CloseWindows();
  REQUIRE(player.Tap("todayButton"));
  player.Wait(2);
  player.Look("days today without income");
  CHECK_FALSE(player.Sees("_timerContainer"));
  Benches benches;
  player.Wait(2);
  CHECK(player.Sees("_freeState"));
}

TEST_CASE("the wheel's prize is the player's, even if the game ends while it turns") {
  Regular player(4);
  std::optional<Benches> benches(std::in_place);
  player.CloseWindows();
  player.OpenFromToday<WheelOfFortuneButton>();
  REQUIRE(player.WaitToSee("_freeSpinButton"));
  player.Wait(1);
  player.Look("days wheel");
  CHECK(player.Sees("_time"));
  WheelOfFortuneUserStorage::Get().GetDataOrCreateNew(-1, true)->countAvailable = 2;
  player.Wait(1);
  player.Look("days wheel after some videos");
  CHECK_FALSE(player.Sees("_time"));  // the others are due
  double gems = Gems();
  LetTheWheelShow(WheelOfFortuneRewardType::Hard);
  REQUIRE(player.Tap("_freeSpinButton"));
  player.Wait(2);
  player.Look("days wheel turns");
  benches.reset();
  player.KillAndRestart();
  CHECK(Gems() == gems + 1);

  benches.emplace();
  player.CloseWindows();
  player.OpenFromToday<WheelOfFortuneButton>();
  REQUIRE(player.WaitToSee("_adSpins"));
  player.Look("days wheel for videos");
  LetTheWheelShow(WheelOfFortuneRewardType::SkipTime);
  REQUIRE(player.Tap("_adButton"));
  REQUIRE(WaitFor([] { return WheelOfFortuneWindow::Get()->IsRotating(); }, 1 / 30.));
  player.Wait(4.6);
  player.Look("days wheel comes to rest");
  player.Wait(1);
  player.Look("days wheel has won");
  player.Wait(1);
  player.Look("days wheel prize flies");
  CHECK(UntilButtonsReturn(player) == doctest::Approx(5 + 2.7 - 6.6).epsilon(0.1));
  player.Wait(1);
  player.Look("days wheel rests");
  benches.reset();
}

TEST_CASE("a chest that the wheel shows opens at once") {
  Regular player(4);
  Benches benches;
  player.CloseWindows();
  player.OpenFromToday<WheelOfFortuneButton>();
  REQUIRE(player.WaitToSee("_freeSpinButton"));
  LetTheWheelShow(WheelOfFortuneRewardType::Chest);
  REQUIRE(player.Tap("_freeSpinButton"));
  auto& chests = PlayerUserStorage::Get().GetChestsInStock();
  CHECK(chests.size() == 1);
  REQUIRE(WaitFor([] { return ChestWindow::Get(); }, 1 / 30.));
  CHECK(PlayerUserStorage::Get().GetChestsInStockCount(chests.front().id) == 0);
  CHECK(UntilButtonsReturn(player) == doctest::Approx(1.7).epsilon(0.1));
  player.Wait(1.3);
  player.Look("days wheel chest");
}

TEST_CASE("gifts of the basket come back, and the basket goes when its time is over") {
  Regular player(3);
  player.CloseWindows();
  player.OpenFromToday<ThreeDaysRewardWidget>();
  REQUIRE(player.WaitToSee("takeButton"));
  player.Look("days basket");
  REQUIRE(player.Tap("takeButton", 1));
  player.KillAndRestart();
  auto& boosts = BoostUserStorage::Get();
  CHECK(boosts.GetX2AccumulatedCount() == 1);

  player.CloseWindows();
  player.OpenFromToday<ThreeDaysRewardWidget>();
  REQUIRE(player.WaitToSee("takeButton"));
  player.Tap("takeButton", 1);
  CHECK(boosts.GetX2AccumulatedCount() == 1);
  REQUIRE(player.Tap("takeButton", 2));
  player.Wait(0.7);
  player.Look("days basket taken");

  player.KillAndRestart(4 * kDay);
  player.CloseWindows();
  REQUIRE(player.Tap("todayButton"));
  player.Wait(1);
  CHECK_FALSE(ThreeDaysRewardWidget::Get()->Owner().IsActive());
}

TEST_CASE("the gulls of the pier hide something") {
  Player player;
  std::vector<Vector3> gulls;
  for (auto* thing : Level::Get()->Owner().Children()) {
    if (thing->name == "gull") gulls.push_back(thing->WorldPosition());
  }
  REQUIRE(gulls.size() == 3);
  for (auto& gull : gulls) {
    REQUIRE(::Tap(gull));
    player.Wait(0.3);
  }
  player.Look("days gulls");
  CHECK(Level::Get()->Owner().FindBelow<EasterEggController>()->IsComplete());
  player.Wait(4);
  CHECK_FALSE(Level::Get()->Owner().FindBelow<EasterEggController>()->IsComplete());
}
