#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/RestOfTheGame.h"
#include "game/RunSeason.h"
#include "game/base/SettingsStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/HeardQuests.h"
#include "game/restaurants/CityStorage.h"
#include "game/season/IBattlePassTools.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"

namespace {

LevelHelper& Begin(int level) {
  auto& players = PlayerUserStorage::Get();
  if (!players.IsInited()) {
    players.InitItems();
    LevelUserStorage::Get().InitItems();
  }
  players.GetData().level = level;
  LevelHelper::Get().Init();
  return LevelHelper::Get();
}

}  // namespace

TEST_CASE("each level keeps its own money") {
  TestHome home;
  auto& money = Begin(1);
  money.AddMoney(100);
  Begin(2);
  CHECK(money.MyCurrencyProperty().Get() == 0);
  money.AddMoney(30);
  Begin(1);
  money.SpendMoney(40);
  CHECK(money.MyCurrencyProperty().Get() == 60);

  home.Restart();
  CHECK(Begin(1).MyCurrencyProperty().Get() == 60);
  CHECK(Begin(2).MyCurrencyProperty().Get() == 30);
  CHECK_THROWS(LevelHelper::Get().AddMoney(Currency(CurrencyType::Hard, 1)));
}

TEST_CASE("quests hear of money first, who adds up what came in last") {
  struct Listeners : HeardQuests, AutoPlay {
    void Hear(QuestType, double value) override { Note(fmt::format("quest {}", value)); }
    void UpdateMoney() override { Note("auto play"); }
    void Note(const std::string& what) {
      heard += fmt::format("{} of {}\n", what, LevelHelper::Get().MyCurrencyProperty().Get().ToString());
    }
  };
  TestHome home;
  Listeners listeners;
  auto& money = Begin(1);
  auto subscription =
      money.OnCurrencyAdded.Subscribe([&](double count) { listeners.Note(fmt::format("added {}", count)); });
  money.AddMoney(100);
  CHECK(listeners.heard == "quest 100 of 0\nauto play of 100\nadded 100 of 100\n");
}

TEST_CASE("time earns money, more with boosts and uniforms") {
  struct Level : LevelBenches {
    double GetTotalSumPerSecond(EBenchRevenueConditionType condition) override {
      return condition == EBenchRevenueConditionType::Any ? 10 : 4;
    }
  };
  TestHome home;
  RestOfTheGame game;
  Level level;
  Give<FeaturesDisablingStorage>(R"([{"id":0,"skinsEnabled":true}])");
  Give<StaffSkinsStorage>(R"([{"id":3,"bonus":20}])");
  StaffSkinsUserStorage::Get().InitItems();
  StaffSkinsUserStorage::Get().GetData().ClaimSkin(3, "gift", "0");
  auto& money = Begin(1);
  game.adBoost = 2;
  CHECK(money.GetMoneyForTime(60) == 1440);
  CHECK(money.GetMoneyForTime(1, EBenchRevenueConditionType::Auto) == 9);  // 9.6
  PlayEvent(EEventType::Progress);
  CHECK(money.GetMoneyForTime(60) == 1200);
}

TEST_CASE("levels of benches bring stars and bonuses") {
  TestHome home;
  Give<LevelStorage>(R"([{"id":1,"maxLevel":50,"x2LvlUps":[10,20,30],"hardLvlUps":[12,25],"tokenLvlUps":[15],
      "extraRewards":[{"level":12},{"level":18}],"addTableLvls":[5]}])");
  auto& level = Begin(1);
  using Levels = std::pair<int, int>;
  for (auto [benchLevel, stars] :
       {std::pair{5, Levels{1, 10}}, {10, {10, 20}}, {25, {20, 30}}, {30, {-1, -1}}, {40, {-1, -1}}}) {
    CAPTURE(benchLevel);
    CHECK(level.GetStarValuesForMyLevel(benchLevel) == stars);
  }
  CHECK(level.GetBonusLvlUpsCurrentLine(10, 20) == std::vector{12, 15, 18});
  CHECK(level.GetBonusLvlUpsCurrentLine(12, 20) == std::vector{15, 18});
  CHECK(level.NeedAddTable(5));
  CHECK_FALSE(level.NeedAddBonus(BenchUpgradeBonusType::SecondaryEventToken, 15));  // no such event
  Begin(2);
  CHECK_FALSE(level.GetCurrentLevel());
  CHECK_THROWS(level.GetMaxBenchLevel());
}

TEST_CASE("bonuses are shown with what they give now") {
  struct Events : IBattlePassTools {
    bool CanAddPoints() override { return canAddPoints; }
    bool TryGetCurrentBattlePassTokenIcon(std::string&) override { return true; }
    int GetPointsCountForBenchUpgrade() override { return 4; }
    bool canAddPoints = true;
  };
  TestHome home;
  Events events;
  Give<SecondaryEventStorage>(R"([{"id":6}])");
  Give<SettingsStorage>(R"([{"id":0,"AdditionalHardBenchUpgrades":3}])");
  RunSeason({6});
  Give<CurrencyStorage>(R"([{"id":1}])");
  Give<LevelStorage>(R"([{"id":1,"hardLvlUps":[12],"tokenLvlUps":[12],
      "extraRewards":[{"level":12,"reward":{"currencyRewards":[{"type":6,"count":1}]}}]}])");
  auto& level = Begin(1);
  auto shown = [&] {
    std::string text;
    for (auto& reward : level.GetAllAvailableRewardsForBenchLevel(12)) {
      text += fmt::format("{} of {} ", reward.count, int(reward.type));
    }
    return text;
  };
  CHECK(shown() == "3 of 1 4 of 2 2 of 3 ");
  events.canAddPoints = false;
  CHECK(shown() == "3 of 1 2 of 3 ");
}

TEST_CASE("behind a city's last level comes the next city") {
  TestHome home;
  Give<CityStorage>(R"([{"id":1,"lvls":[1,2],"nextCity":2},{"id":2,"lvls":[3],"nextCity":9}])");
  Give<LevelStorage>(R"([{"id":1},{"id":2},{"id":3}])");
  auto& level = Begin(1);
  auto& record = PlayerUserStorage::Get().GetData();
  CHECK(level.GetNextLevel()->id == 2);
  record.level = 2;
  CHECK(level.GetNextLevelData()->id == 3);
  CHECK(record.cityPassed.empty());
  CHECK(level.GetNextLevel()->id == 3);
  CHECK(record.cityPassed == std::vector{1});
  CHECK(record.cityID == 2);
  record.level = 3;
  CHECK_FALSE(level.GetNextLevelData());
}
