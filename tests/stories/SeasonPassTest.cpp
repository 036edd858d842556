// A season, from the day on which the player meets it until the next one has begun.
#include <doctest/doctest.h>

#include "engine/objects/Scene.h"
#include "game/base/TableTexts.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/season/IBattlePassTools.h"
#include "season/BattlePassWindowView.h"
#include "season/rules/BattlePassRewardContext.h"
#include "services/local/OutsideWorld.h"
#include "stories/Player.h"
#include "ui/WindowController.h"

namespace {

constexpr double kDay = 24 * 3600;

double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
auto Record() { return Scene::Get().Services().Get<CurrentBattlePass>().Record(); }

// Where the season's button opens.
void ComeToSecondCity() {
  auto& player = PlayerUserStorage::Get().GetData();
  player.level = 4;
  player.cityID = 2;
  player.cityPassed = {1};
  PlayerUserStorage::Get().UpdateItem(player);
}

double UnclaimedGems() {
  double gems = 0;
  for (auto& reward : Scene::Get().Services().Get<BattlePassRewardContext>().GetNotClaimedRewards()) {
    auto* money = dynamic_cast<CurrencyReward*>(reward.get());
    if (money && money->type == CurrencyType::Hard) gems += money->count;
  }
  return gems;
}

// What the game itself wants to show comes first.
void CloseWindows(Player& player) {
  for (int i = 0; i < 10 && WindowController::Get().AnyWindowIsOpenedOrLoading(); ++i) {
    WindowController::Get().HideAllOpenedWindows();
    player.Wait(1);
  }
}

bool ComesTo(Player& player, std::string_view name) {
  for (int i = 0; i < 20 && !player.Sees(name); ++i) {
    WindowController::Get().HideAllOpenedWindows();
    player.Wait(1);
  }
  player.Wait(1);
  return player.Sees(name);
}

void OpenSeason(Player& player) {
  CloseWindows(player);
  REQUIRE(player.WaitToSee("battlePassButton"));
  REQUIRE(player.Tap("battlePassButton"));
  REQUIRE(player.WaitToSee("rewardsContainer"));
  player.Wait(1);
}

}  // namespace

TEST_CASE("a season brings its prizes once, however often the game is killed, and the next one begins") {
  Player player(Utility::UnixTimeFromText("2027-01-01 08:00:30"));
  player.toleratesErrors = true;  // the store's steps are logged as errors
  ComeToSecondCity();
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 200, "gift");
  player.KillAndRestart();

  // An upgrade brings points; they fly to the season's button.
  CloseWindows(player);
  REQUIRE(player.WaitToSee("battlePassButton"));
  player.Look("season-1-level");
  LevelHelper::Get().AddMoney(1e9);
  REQUIRE(player.Tap("dock.button"));
  REQUIRE(player.WaitToSee("TutorialRect"));
  REQUIRE(player.Tap("TutorialRect.btn"));
  player.Wait(0.6);
  player.Look("season-2-upgrade");
  CHECK(Record()->currentPoints == IBattlePassTools::Get().GetPointsCountForUpgrade());

  // The first prize waits. A tap takes it.
  OpenSeason(player);
  player.Look("season-3-window");
  REQUIRE(player.Tap("rewardRow.freeRewardView.button"));
  player.Wait(0.3);
  player.Look("season-4-claimed");
  CHECK(Record()->claimedFreeLevels == std::vector{1});

  // Points for gems open new levels before the player's eyes.
  REQUIRE(player.Tap("buyPointButton"));
  REQUIRE(player.WaitToSee("byHardPriceText"));
  player.Look("season-5-points");
  double before = Gems();
  REQUIRE(player.Tap("byHardPriceText"));
  player.Wait(0.8);
  player.Look("season-6-points-fly");
  player.Wait(1.6);
  player.Look("season-7-level-opens");
  player.Wait(2);
  player.Look("season-8-level-open");
  REQUIRE(player.Tap("rewardRow.freeRewardView.button", 1));
  player.Wait(0.6);
  player.Look("season-8-chest-flies");
  CHECK(Record()->currentLevel == 3);
  CHECK(Record()->lastVisibleRewardedLevel == 3);
  CHECK(Gems() == before - 5);
  player.KillAndRestart();
  CHECK(Record()->currentLevel == 3);
  CHECK(Record()->claimedFreeLevels == std::vector{1, 2});
  CHECK(Gems() == before - 5);

  // The silver pass adds its prizes, those of levels reached before too.
  OutsideWorld::Get().payment = OutsideWorld::Payment::Pays;
  OpenSeason(player);
  REQUIRE(player.Tap("normalTrackBuyButton"));
  REQUIRE(player.WaitToSee("benefitText"));
  player.Look("season-9-pass");
  REQUIRE(player.Tap("buyButton"));
  player.Wait(6);
  player.Look("season-10-bought");
  CHECK(Record()->hasNorm);
  player.KillAndRestart();
  CHECK(Record()->hasNorm);

  // Seconds before the end he is far enough for the last chance.
  player.KillAndRestart(31 * kDay - 600);
  REQUIRE(Record()->battlePassScheduleId == 2);
  Record()->currentLevel = 9;
  Scene::Get().Services().Get<CurrentBattlePass>().Save();
  OpenSeason(player);
  player.Look("season-11-evening");
  player.Wait(700, 0.5);
  REQUIRE(player.WaitToSee("eliteSection"));  // the season's own window has gone
  player.Look("season-12-last-chance");
  CHECK_FALSE(player.Sees("normalSection"));
  OutsideWorld::Get().payment = OutsideWorld::Payment::Pays;
  REQUIRE(player.Tap("elitePassBuyButton"));
  player.Wait(2.5);  // paid, and the store's page is still open
  CHECK_FALSE(Record()->hasElite);
  player.KillAndRestart();
  REQUIRE(ComesTo(player, "eliteSection"));
  player.Wait(3);
  player.Look("season-12-received");
  CHECK(Record()->claimedEliteLevels.size() == 9);
  before = Gems();
  double unclaimed = UnclaimedGems();
  CHECK(unclaimed > 0);
  WindowController::Get().ActiveWindow()->Hide();
  REQUIRE(player.WaitToSee("grid"));
  player.Wait(1);
  player.Look("season-13-prizes");
  CHECK(Gems() == before + unclaimed);
  CHECK_FALSE(Record());
  player.KillAndRestart();

  // The next season begins with its first prize, and all passes are on sale again.
  CHECK(Gems() == before + unclaimed);
  OpenSeason(player);
  player.Look("season-14-next");
  CHECK(Record()->battlePassScheduleId == 3);
  CHECK(Record()->currentLevel == 1);
  CHECK(Record()->claimedFreeLevels.empty());
  CHECK(player.Sees("normalTrackBuyButton"));

  // Prizes that are still closed tell what they are. The last ones are taken like all others.
  REQUIRE(player.Tap("finalRewardRow.freeRewardView.button"));
  player.Wait(1);
  player.Look("season-15-last-prize");
  CHECK_FALSE(dynamic_cast<BattlePassWindowView*>(WindowController::Get().ActiveWindow()));
  CloseWindows(player);
  int last = Scene::Get().Services().Get<CurrentBattlePass>().Config()->LastLevel();
  auto Bottom = [&](std::string_view name, int number = 0) {
    auto* element = player.Find(name, size_t(number));
    return element->ToCanvas(element->Size()).y;
  };
  Record()->currentLevel = Record()->lastVisibleRewardedLevel = last - 1;
  OpenSeason(player);
  player.Look("season-16-last-but-one");
  CHECK(Bottom("rewardRow", last - 2) <= Bottom("rewardsScrollRect"));
  CloseWindows(player);
  Record()->currentLevel = Record()->lastVisibleRewardedLevel = last;
  OpenSeason(player);
  player.Look("season-17-complete");
  REQUIRE(player.Tap("finalRewardRow.freeRewardView.button"));
  CHECK(Record()->claimedFreeLevels == std::vector{last});
}

TEST_CASE("a pass that is paid for when its season is over counts for the next one") {
  Player player(Utility::UnixTimeFromText("2028-01-31 12:00:00"));
  player.toleratesErrors = true;
  ComeToSecondCity();
  size_t webOrders = 0;
  SUBCASE("in the store") {}
  SUBCASE("on the web") {
    webOrders = 1;
    player.backend.Behave("get_save", {.answer = R"({"country": "ru"})"});
  }
  player.KillAndRestart();
  OutsideWorld::Get().payment = OutsideWorld::Payment::PaysLater;
  OpenSeason(player);
  REQUIRE(player.Tap("eliteTrackBuyButton"));
  REQUIRE(player.WaitToSee("benefitText"));
  REQUIRE(player.Tap("buyButton"));
  player.Wait(6);
  CHECK_FALSE(Record()->hasElite);
  CHECK(PlayerUserStorage::Get().GetXsollaPurchases().size() == webOrders);
  player.KillAndRestart(kDay);
  for (int i = 0; i < 20 && !(Record() && Record()->battlePassScheduleId == 15); ++i) {
    CloseWindows(player);
    player.Wait(1);
  }
  player.Wait(3);
  REQUIRE(Record());
  CHECK(Record()->battlePassScheduleId == 15);
  CHECK(Record()->hasElite);
}
