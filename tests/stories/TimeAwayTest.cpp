#include <cmath>

#include <doctest/doctest.h>

#include "engine/objects/Scene.h"
#include "engine/tasks/Application.h"
#include "engine/ui/Templates.h"
#include "game/base/ServerTime.h"
#include "game/base/TableTexts.h"
#include "game/benches/LevelBenches.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/season/IBattlePassTools.h"
#include "hud/buttons/LockedButtonController.h"
#include "season/rules/CurrentBattlePass.h"
#include "shop/AFKWindow.h"
#include "shop/AfkController.h"
#include "stories/Player.h"
#include "ui/messages/OkInfoWindow.h"

namespace {

struct Benches : LevelBenches {
  double GetTotalSumPerSecond(EBenchRevenueConditionType) override { return 10; }
};

// Somebody on the second level, whose benches earn ten coins a second.
struct Owner : Player {
  std::optional<Benches> benches;

  Owner() {
    PlayerUserStorage::Get().GetData().level = 2;
    PlayerUserStorage::Get().UpdateItem(PlayerUserStorage::Get().GetData());
    Restart();
  }
  void Restart() {
    Kill();
    benches.reset();
    Start();
    WaitForStart();
    benches.emplace();
  }
  double Money() { return LevelHelper::Get().MyCurrencyProperty().Get().count; }
  void GoAway(double seconds) {
    AfkController::SaveLastOnlineTime();
    Leave(seconds);
  }
  void Leave(double seconds) {
    Application::Get().SetFocus(false);
    Time::DriveByHand(Time::DeviceUtc() + seconds);
    Application::Get().SetFocus(true);
    REQUIRE(WaitFor([] { return Utility::IsSetTimeDiffServer(); }, 0.001));
    Wait(2);
  }
};

}  // namespace

TEST_CASE("who was away for three minutes is paid for it, once, even if the game is killed then") {
  Owner player;
  double money = player.Money();
  player.GoAway(178);
  CHECK_FALSE(AFKWindow::Get());
  player.GoAway(180);
  REQUIRE(AFKWindow::Get());
  CHECK(player.Money() == money + 180);
  player.Restart();
  player.Leave(100);
  CHECK_FALSE(AFKWindow::Get());
  CHECK(player.Money() == money + 180);
}

TEST_CASE("who left the game open while his device slept was away, too") {
  Owner player;
  player.Wait(20);
  double money = player.Money();
  Time::DriveByHand(Time::DeviceUtc() + 600);
  player.Wait(12);
  REQUIRE(AFKWindow::Get());
  CHECK(player.Money() >= money + 600);
}

TEST_CASE("what the time away earned can be collected, doubled or tripled") {
  struct Way {
    const char* button;
    int times;
    double gems;
  };
  for (auto [button, times, gems] :
       {Way{"closeButton", 1, 0}, Way{"_x2x3GO.adButton", 2, 0}, Way{"x3Button", 3, 8}}) {
    CAPTURE(button);
    Owner player;
    LockedButtonController::Get().OpenButtonSilently(TutorialUnlockButtonType::ShopButton);
    PlayerHelper::Get().AddMoney(CurrencyType::Hard, 100, "test");
    player.Wait(3);
    double money = player.Money();
    player.GoAway(3600);
    REQUIRE(AFKWindow::Get());
    CHECK(player.Reads("resizeElement.count") == "3.6a");
    player.Look("story-time-away");
    REQUIRE(player.Tap(button));
    player.Tap(button);
    player.Wait(8);
    if (times == 2) {
      player.Look("story-time-away doubled");
      CHECK(player.Tap("exitAfterX2Button"));
    }
    player.Wait(3);
    CHECK_FALSE(AFKWindow::Get());
    CHECK(std::floor((player.Money() - money) / 3600) == times);  // a guest may have paid meanwhile
    CHECK(PlayerHelper::Get().MyHardProperty().Get() == 100 - gems);
    CHECK(LevelHelper::Get().MyCurrencyWithholdProperty().Get() == 0);
  }
}

TEST_CASE("an offer waits until nothing else is open, and leaving doesn't spend it") {
  Owner player;
  double money = player.Money();
  OkInfoWindow::ShowAsync(2166, WindowPriority::FromClick).Forget();
  player.Wait(1);
  player.GoAway(600);
  CHECK_FALSE(AFKWindow::Get());
  player.Wait(30);
  player.Leave(600);
  CHECK_FALSE(AFKWindow::Get());
  OkInfoWindow::Get()->Hide();
  player.Wait(2);
  REQUIRE(AFKWindow::Get());
  CHECK(player.Money() >= money + 1200);
}

TEST_CASE("a window that can't be shown doesn't spend the time away") {
  Owner player;
  player.toleratesErrors = true;
  Templates::Get().Add("AFKWindow", "box");
  player.GoAway(600);
  player.Wait(30);
  CHECK(Utility::GetUnixTime() - PlayerUserStorage::Get().GetLastOnlineTime() >= 630);
}

TEST_CASE("who turns the device's clock while he is away keeps his season, and a boost lasts no longer") {
  Player player(Utility::UnixTimeFromText("2027-01-10 20:00:00"));
  IBattlePassTools::Get().PurchaseNormalTrack();
  BoostUserStorage::Get().AddX2RevenueTime(300);
  for (int days : {365, -730}) {
    CAPTURE(days);
    Application::Get().SetFocus(false);
    Time::TurnDeviceClock(days * 86400.);
    player.Wait(60);
    player.backend.Behave("ping", {.httpStatus = 500});
    Application::Get().SetFocus(true);
    player.Wait(5);
    REQUIRE_FALSE(Utility::IsSetTimeDiffServer());
    player.backend.Behave("ping", {.answer = R"({"diffTime": 0})"});
    REQUIRE(WaitFor([] { return Utility::IsSetTimeDiffServer(); }, 0.1));
    player.Wait(5);
    auto season = Scene::Get().Services().Get<CurrentBattlePass>().Record();
    CHECK(season->battlePassScheduleId == 2);
    CHECK(season->hasNorm);
  }
  int left = BoostUserStorage::Get().GetX2RevenueTime();
  CHECK(left > 120);
  CHECK(left <= 160);
}

TEST_CASE("who works beside the open game isn't paid for that time once more when he starts it again") {
  Owner player;
  auto secondsAway = [] { return Utility::GetUnixTime() - PlayerUserStorage::Get().GetLastOnlineTime(); };
  player.Wait(12);
  Application::Get().SetFocus(false);
  player.Wait(600);
  CHECK(secondsAway() < 20);
}
