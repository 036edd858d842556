#include <doctest/doctest.h>

#include "advertising/AdManager.h"
#include "app/Ticker.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Tap.h"
#include "game/PlayEvent.h"
#include "game/RunSeason.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/benches/DishOfTheDayUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/player/PlayerUserStorage.h"
#include "game/texts/Localization.h"
#include "hud/TestHud.h"
#include "level/benches/Bench.h"
#include "shop/boosts/AdBoostWidget.h"
#include "shop/boosts/BannerController.h"
#include "shop/boosts/BoostInfoWindow.h"
#include "shop/boosts/BoostWindow.h"
#include "shop/boosts/CancelDishWindow.h"
#include "shop/boosts/IncomeBoost.h"
#include "ui/DropDownMenu.h"

namespace {

struct Boosting : TestHud {
  Boosting() {
    PlayerHelper::Get().AddMoney(CurrencyType::Hard, 500, "test");
    LevelHelper::Get().AddMoney(1e9);
    for (int i = 0; i < 2; ++i) Manager::Get()->benches[size_t(i)]->Install();
  }
  BoostWindow& Open() {
    BoostWindow::ShowAsync(WindowPriority::FromClick).Forget();
    return Opened<BoostWindow>();
  }
};

}  // namespace

TEST_CASE("boosts of a kind add up, and presents are used before gems") {
  Boosting game;
  auto& boosts = BoostUserStorage::Get();
  auto& window = game.Open();
  auto& button = *FindElements(ElementOf(window), "x2RevenueButton").at(0);
  game.Wait(1);
  for (int i = 0; i < 2; ++i) CHECK(Tap(button));  // the second one too soon
  CHECK(game.Gems() == 450);
  game.Wait(1);
  CHECK(Tap(button));
  CHECK(game.Gems() == 400);
  CHECK(boosts.GetX2RevenueTime() > 2390);
  CHECK(boosts.GetX2RevenueTime() <= 2400);
  boosts.AddX5AccumulatedCount(1);
  window.OnX5RevenueClicked();
  CHECK(game.Gems() == 400);
  CHECK(boosts.GetX5AccumulatedCount() == 0);
  CHECK(boosts.GetX5RevenueTime() > 290);
  double coins = LevelHelper::Get().MyCurrencyProperty().Get().count;
  window.OnSkipTimeClicked();
  CHECK(game.Gems() == 370);
  CHECK(game.Reads("skippedTime") == "All your income for 4h ");
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get().count > coins);
}

TEST_CASE("a progress event, where boosts count for nothing, sells none and lists none") {
  Boosting game;
  auto isListed = [&] { return FindElements(game.Root(), "_x5ThreeChestTimer").at(0)->IsActiveInTree(); };
  BoostUserStorage::Get().SetAdditionalX5BonusTime(Utility::GetUnixTime() + 100);
  game.Root().FindBelow<DropDownMenu>()->Click();
  CHECK(isListed());
  auto& window = game.Open();
  PlayEvent(EEventType::Progress);
  window.OnX2RevenueClicked();
  CHECK(game.Gems() == 500);
  CHECK(BoostUserStorage::Get().GetTotalMultiplierBoost() == 1);
  Ticker::OnTick().Raise();
  CHECK_FALSE(isListed());
}

TEST_CASE("a chosen dish is hot for its time; stopped early, the player waits") {
  Boosting game;
  auto& window = game.Open();
  window.OnDishClick();
  game.Wait(0.2);
  std::vector<DishRow*> rows;
  window.Owner().CollectBelow(rows);
  std::erase_if(rows, [](auto* row) { return !row->Owner().IsActiveInTree(); });
  REQUIRE(rows.size() == 2);
  int dish = rows[1]->Bench().id;
  rows[1]->OnButtonClick();
  auto& records = DishOfTheDayUserStorage::Get();
  CHECK(records.IsDishHot(dish));
  REQUIRE(WaitFor([] { return !BoostWindow::Get(); }, 0.05));
  game.Wait(0.5);
  CHECK(game.Reads("_info") == "30% of orders ask for it");
  game.Wait(3);
  CHECK(game.Reads("_info") == "");
  game.Open().OnDishClick();
  DishOfTheDayTab::Get()->StopDish();
  CHECK_FALSE(records.IsDishHot(dish));
  CHECK(records.GetCoolDownTime() == SettingsStorage::Get().GetDishOfTheDayCoolDownTime());
  BoostWindow::Get()->Hide();
  REQUIRE(WaitFor([] { return !BoostWindow::Get(); }, 0.05));
  LevelController::Get().OnNextLevel.Raise();  // there the player may choose at once
  CHECK(records.GetData().selectedDishId == 0);
}

TEST_CASE("a dish whose time is over is no longer asked about: stopping it would begin the wait anew") {
  Boosting game;
  auto& record = DishOfTheDayUserStorage::Get().GetData();
  record.selectedDishId = Manager::Get()->benches[0]->Id();
  record.lastActivationTime = Utility::GetUnixTime();
  game.Open().OnDishClick();
  CancelDishWindow::ShowAsync(WindowPriority::FromClick).Forget();
  game.Opened<CancelDishWindow>();
  Time::DriveByHand(Time::DeviceUtc() + SettingsStorage::Get().GetDishOfTheDayActiveTime());
  Ticker::OnTick().Raise();
  CHECK(WaitFor([] { return !CancelDishWindow::Get(); }, 0.05));
}

TEST_CASE("a gift that passes by is given once") {
  Boosting game;
  Utility::SetTimeDiffServer(0);
  auto& banners = *BannerController::Get();
  banners.ShowHardBannerForce(false);
  game.Wait(1);
  CHECK(game.Reads("secondaryEventTokenCount") == "");
  RunSeason({1});
  SecondaryEventsScheduleController::Get().OnEventStarted.Raise();
  CHECK(game.Reads("secondaryEventTokenCount") == "+3");
  double gems = game.Gems();
  auto* banner = FindElements(game.Root(), "hardBanner").front()->FindBelow<Banner>();
  banner->Click();
  banner->Click();
  game.Wait(1);
  CHECK(game.Gems() == gems + SettingsStorage::Get().GetAdBannerHardCount());
  CHECK_FALSE(banner->IsShowing());
}

TEST_CASE("each video gives five more minutes of more income") {
  Boosting game;
  AdBoostWidget::AdBonus();
  AdBoostWidget::AdBonus();
  CHECK(AdBoostWidget::Get()->IsAdBoostActive());
  CHECK(BoostUserStorage::Get().GetAdBonusTime() - Utility::GetUnixTime() == 600);
  CHECK(BoostUserStorage::Get().GetTotalMultiplierBoost() == 2);
}

TEST_CASE("boosts say in the player's language what they bring; too little income leaves the scale") {
  TestHud game(12);
  Utility::language() = Languages::German;
  BoostInfoWindow::ShowAsync(WindowPriority::FromClick).Forget();
  game.Opened<BoostInfoWindow>();
  auto place = [&] { return FindElements(game.Root(), "indicatorTransform").at(0)->GetLayout().shift.x; };
  CHECK(place() == doctest::Approx(-46));
  BoostUserStorage::Get().SetAdditionalX5BonusTime(Utility::GetUnixTime() + 100);
  Ticker::OnTick().Raise();
  CHECK(game.Reads("x5ThreeChestPanel") == "Einnahmen x5");
  CHECK(place() == 460);
}

TEST_CASE("a bare restaurant earns neither more nor less than its dishes bring") {
  Boosting game;
  CHECK(IncomeBoost::Total() == 1);
  game.Open().OnDishClick();
  game.Wait(0.2);
  auto* row = BoostWindow::Get()->Owner().FindBelow<DishRow>();
  REQUIRE(row);
  double perSecond = Manager::Get()->GetTotalSumFromBenchPerSecond(row->Bench().id);
  CHECK(row->Revenue() == std::floor(perSecond * SettingsStorage::Get().GetDishOfTheDayActiveTime()));
}
