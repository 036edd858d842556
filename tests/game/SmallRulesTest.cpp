#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/RestOfTheGame.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/days/NewDayStateHelper.h"
#include "game/days/ThreeDaysRewardController.h"
#include "game/days/ThreeDaysRewardDataStorage.h"
#include "game/days/ThreeDaysRewardUserDataStorage.h"
#include "game/days/WheelOfFortuneHelper.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"
#include "game/level/ComicsHelper.h"
#include "game/level/ComicsWindows.h"
#include "game/level/LevelHelper.h"
#include "game/level/TipsHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/money/TokenHelper.h"
#include "game/money/TokenUserStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/LevelStorage.h"
#include "game/texts/ColorStorage.h"

static constexpr int kDay = 86400;

TEST_CASE("a tip grows with the level's income") {
  struct Level : LevelBenches {
    double GetTotalSumPerSecond(EBenchRevenueConditionType) override { return income; }
    double income = 0;
  };
  TestHome home;
  RestOfTheGame game;
  Level level;
  Give<FeaturesDisablingStorage>(R"([{"id":0}])");
  Give<LevelStorage>(R"([{"id":1,"tipsKoefOverride":0.5}])");
  PlayerUserStorage::Get().InitItems();
  CHECK(TipsHelper::GetTipsValue() == 31);
  level.income = 100;
  game.adBoost = 2;
  CHECK(TipsHelper::GetTipsValue() == 130);
}

TEST_CASE("tokens are given for what the table names") {
  TestHome home;
  Give<TokenStorage>(R"([{"id":1,"tokenGiveAways":[{"type":1,"count":2},{"type":1,"count":3}]},{"id":2}])");
  TokenUserStorage::Get().InitItems();
  TokenHelper::TokenEventOccurred(TokenGiveAwayType::UserGetHard);
  TokenHelper::TokenEventOccurred(TokenGiveAwayType::UserBoughtUpgrade);
  CHECK(TokenUserStorage::Get().GetDataOrCreateNew(1, true)->count == 5);
}

TEST_CASE("the next spin of the wheel waits for its time, or for tomorrow") {
  TestHome home;
  Time::DriveByHand(100 * kDay - 1000);
  Give<WheelOfFortuneStorage>(
      R"([{"id":0,"maxAdWatchCount":5,"coolDownTime":600}, {"id":2,"maxAdWatchCount":5,"coolDownTime":600}])");
  struct Row {
    int countAvailable, lastRotation, coolDown;
    bool isFree;
  };
  for (auto [countAvailable, lastRotation, coolDown, isFree] :
       {Row{5, 0, 1000, true}, {4, -100, 500, false}, {4, 400, 1000, true}}) {
    WheelOfFortuneUserData record;
    record.countAvailable = countAvailable;
    record.lastRotationTime = Utility::GetUnixTime() + lastRotation;
    bool free = !isFree;
    CHECK(WheelOfFortuneHelper::GetCoolDownTime(record, free) == coolDown);
    CHECK(free == isFree);
  }
}

TEST_CASE("the gift basket goes when nothing more can be taken") {
  struct Row {
    int begun, taken, next;  // in days from now; 0: never
    bool isOver;
  };
  for (auto [begun, taken, next, isOver] : {Row{-1, 0, 0, false},
                                            {-1, -1, 1, false},
                                            {-1, -1, 3, true},  // too late
                                            {-4, -1, 1, true},
                                            {-4, -1, -1, false}}) {
    CAPTURE(begun);
    CAPTURE(next);
    TestHome home;
    constexpr int kNow = 1000 * kDay;
    Time::DriveByHand(kNow);
    Give<FeaturesDisablingStorage>(R"([{"id":0,"threeDaysRewards":true}])");
    Give<SettingsStorage>(R"([{"id":0,"threeDaysRewardWorkTime":259200}])");
    Give<ThreeDaysRewardDataStorage>(R"([{"id":1}])");
    PlayerUserStorage::Get().InitItems();
    auto& basket = ThreeDaysRewardController::Get();
    basket.Init();
    CHECK_FALSE(basket.IsOver());
    PlayerUserStorage::Get().TryUpdateThreeDayFirstTakeTime(kNow + begun * kDay);
    ThreeDaysRewardUserDataStorage::Get().InitItems();
    auto& record = *ThreeDaysRewardUserDataStorage::Get().GetDataOrCreateNew(1, true);
    if (taken) record.lastTakeTime = kNow + taken * kDay;
    record.nextTakeTime = kNow + next * kDay;
    basket.CheckWidgetIsActive();
    CHECK(basket.IsOver() == isOver);
  }
}

TEST_CASE("a level ends with its comic, but not where the player has been before") {
  struct Comics : ComicsWindows {
    void ShowComicsWindow(int comicsId) override { shown.push_back(comicsId); }
    std::vector<int> shown;
  };
  TestHome home;
  Comics comics;
  Give<CityStorage>(R"([{"id":1,"lvls":[1,2]}])");
  PlayerUserStorage::Get().InitItems();
  LevelData level;
  level.id = 1;
  CHECK_FALSE(ComicsHelper::TryShowLevelEndComics(level));
  level.levelEndComicsId = 3;
  CHECK(ComicsHelper::TryShowLevelEndComics(level));
  PlayerUserStorage::Get().GetData().cityPassed = {1};
  CHECK_FALSE(ComicsHelper::TryShowLevelEndComics(level));
  CHECK(comics.shown == std::vector{3});
  CHECK(PlayerUserStorage::Get().GetData().watchedComicsIdList == std::vector{3});
}
