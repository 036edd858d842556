// A season from its first day until it is paid out, by its rules alone.
#include <doctest/doctest.h>

#include "HeardAnalytics.h"
#include "TestBackend.h"
#include "TestHome.h"
#include "app/StartupInstaller.h"
#include "engine/base/Time.h"
#include "engine/objects/Scene.h"
#include "game/GameTables.h"
#include "game/PlayerRecords.h"
#include "game/base/ServerTime.h"
#include "game/base/TableTexts.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/season/IBattlePassTools.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "modules/application_state/IApplicationStateTools.h"
#include "modules/data_management/IStoragesStartup.h"
#include "season/rules/BattlePassProgressContext.h"
#include "season/rules/BattlePassPurchaseContext.h"
#include "season/rules/BattlePassRewardContext.h"
#include "season/rules/IBattlePassOpenWindowContext.h"

using enum BattlePassTrack;

namespace {

// Three levels of gems; the free track's last prize is a uniform that every player has.
constexpr const char* kTables = R"({
  "BattlePass": [{"id": 1, "dailyBpLimit": 100, "normInappId": 250, "eliteInappId": 251, "bpBuy": 500, "bpPrice": 5,
    "bpCountAd": 100, "bpLimitAd": 3, "tokenName": "Icons/ticket.png", "pointsForUpgrade": 5, "pointsForBenchUpgrade": 25,
    "alternativeRewards": {"currencyRewards": [{"type": 1, "count": 1000}]},
    "levels": [
      {"level": 1, "expCountToNextLevel": 50, "freeRewards": {"currencyRewards": [{"type": 1, "count": 1}]},
        "normRewards": {"currencyRewards": [{"type": 1, "count": 10}]}},
      {"level": 2, "expCountToNextLevel": 80, "freeRewards": {"currencyRewards": [{"type": 1, "count": 2}]},
        "normRewards": {"currencyRewards": [{"type": 1, "count": 20}]}},
      {"level": 3, "expCountToNextLevel": 100, "freeRewards": {"currencyRewards": [{"type": 1, "count": 4}]},
        "normRewards": {"currencyRewards": [{"type": 1, "count": 40}]}},
      {"level": 4, "expCountToNextLevel": 100, "freeRewards": {"skinRewards": [{"id": 1}]},
        "normRewards": {"currencyRewards": [{"type": 1, "count": 80}]}}]}],
  "BattlePassSchedule": [
    {"id": 1, "bpId": 1, "startDate": "2027-01-01 08:00:00", "endDate": "2027-02-01 08:00:00", "disabled": false},
    {"id": 2, "bpId": 1, "startDate": "2027-02-01 08:00:00", "endDate": "2027-03-01 08:00:00", "disabled": false},
    {"id": 3, "bpId": 1, "startDate": "", "endDate": "2027-03-01 08:00:00", "disabled": false}]
})";

struct Windows : IBattlePassOpenWindowContext {
  static inline bool isExplained = true;
  static inline std::function<void()> lastChance;
  static inline std::string shown;
  bool IsSeasonExplained() override { return isExplained; }
  Task<> TryShowBattlePassLastChanceWindowAndWaitClosing() override {
    if (lastChance) lastChance();
    co_return;
  }
  Task<> TryShowBattlePassRewardWindowAndWaitClosing(std::vector<RewardRef> rewards) override {
    for (auto& reward : rewards) shown += fmt::format("{} ", reward->count);
    co_return;
  }
};

struct Season {
  TestHome home;
  std::string heard;

  explicit Season(const char* now = "2027-01-10 20:00:00") {
    Windows::isExplained = true;
    Windows::lastChance = {};
    Windows::shown.clear();
    Start(now);
  }
  void Start(const char* now) {
    Time::DriveByHand(Utility::UnixTimeFromText(now));
    Utility::SetTimeDiffServer(0);
    Services::Get().analytics = std::make_unique<HeardAnalytics>(heard);
    auto& services = Scene::Get().Services();
    StartupInstaller::InstallBindings(services);
    services.Rebind<IBattlePassOpenWindowContext, Windows>();
    InitDeployStorages();
    InitUserStorages();
    auto& startup = services.Get<DataManagement::IStoragesStartup>();
    Finish(startup.InitReadStorages());
    auto& storages = services.Get<DataManagement::IStoragesContainer>();
    for (auto& [id, season] : std::vector(Schedule().begin(), Schedule().end())) Schedule().Remove(season);
    storages.UpdateFromFirebaseRemoteConfig(kTables);
    Finish(startup.InitReadWriteStorages());
    PlayerHelper::Get().Init();
    IApplicationStateTools::Get().SendGameStarted({}).Forget();
    Loop::Frame(0.1);
  }
  void Restart(const char* now) {
    home.Restart();
    Start(now);
  }
  // The modules' database is written by another thread, later than the balances. This is as if it had not
  // come to it.
  void KeepModulesDatabase() {
    home.Restart();
    std::filesystem::copy_file(home.folder / "user_1.bin", home.folder / "kept",
                               std::filesystem::copy_options::overwrite_existing);
    Start(kEvening);
  }
  void RestartWithKeptDatabase(const char* now) {
    home.Restart();
    std::filesystem::copy_file(home.folder / "kept", home.folder / "user_1.bin",
                               std::filesystem::copy_options::overwrite_existing);
    Start(now);
  }
  static void Finish(const Task<>& task) {
    REQUIRE(WaitFor([&] { return task.IsDone(); }));
  }
  static void Wait(double seconds) {
    for (; seconds > 0; seconds -= 0.5) Loop::Frame(0.5);
  }

  template <class T>
  static T& Get() {
    return Scene::Get().Services().Get<T>();
  }
  static BattlePassScheduleStorage& Schedule() {
    return *Get<DataManagement::IStoragesContainer>().Get<BattlePassScheduleStorage>();
  }
  static auto Record() { return Get<CurrentBattlePass>().Record(); }
  static bool Claim(BattlePassTrack track, int level) {
    return Get<BattlePassRewardContext>().Reward(track, level);
  }
  static void Reach(int level) { Record()->currentLevel = level; }
  static double Gems() { return PlayerUserStorage::Get().GetHard().count; }

  static constexpr const char* kEvening = "2027-01-10 20:00:00";
};

}  // namespace

TEST_CASE("playing brings so many points a day, and midnight begins anew") {
  Season season("2027-01-10 23:59:00");
  auto& tools = IBattlePassTools::Get();
  season.Record()->currentPointsDaily = 90;
  season.Record()->currentAdDaily = 3;
  season.Reach(3);
  CHECK(tools.GetPointsCountForUpgrade() == 5);
  CHECK(tools.GetPointsCountForBenchUpgrade() == 10);  // a dish promises what it will give
  tools.AddPoints(25, "Upgrade");
  CHECK(season.Record()->currentPoints == 10);
  CHECK(season.heard.find("placement='Upgrade' count=10") != std::string::npos);
  CHECK_FALSE(tools.CanAddPoints());
  tools.AddPoints(25, "Upgrade");
  CHECK(season.Record()->currentPoints == 10);
  season.Wait(70);
  CHECK(tools.CanAddPoints());
  CHECK(season.Get<BattlePassProgressContext>().CountAdsLeft() == 3);
  season.Reach(4);  // the last one
  CHECK_FALSE(tools.CanAddPoints());
}

TEST_CASE("a day that was begun by a clock far ahead doesn't block the points of today") {
  Season season;
  season.Record()->currentPointsDaily = 100;
  season.Record()->lastTimeReset = Utility::GetUnixTime() + 30 * 86400;
  season.Get<CurrentBattlePass>().Save();
  season.Restart(Season::kEvening);
  CHECK(IBattlePassTools::Get().CanAddPoints());
}

TEST_CASE("points raise several levels at once, and what is left counts for the next") {
  Season season;
  auto& progress = season.Get<BattlePassProgressContext>();
  IBattlePassTools::Get().AddPoints(40, "Upgrade");
  progress.AddByAd();
  CHECK(season.Record()->currentLevel == 3);
  CHECK(season.Record()->currentPoints == 10);
  CHECK(season.Record()->currentPointsDaily == 40);
  CHECK(progress.CountAdsLeft() == 2);
  CHECK(progress.SecondsUntilNextAd() == 600);
  CHECK(season.heard.find("placement='level_up' number=2") <
        season.heard.find("placement='level_up' number=3"));

  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 12, "gift");
  CHECK(progress.TryAddByHard());
  CHECK(season.Record()->currentLevel == 4);
  CHECK(season.Record()->currentPoints == 410);
  CHECK_FALSE(progress.TryAddByHard());  // there is nothing left to reach
  CHECK(season.Gems() == 7);
}

TEST_CASE("a prize is taken once, at a level that is reached, from a track that is owned") {
  Season season;
  season.Reach(2);
  CHECK(season.Claim(Free, 1));
  CHECK_FALSE(season.Claim(Free, 1));
  CHECK_FALSE(season.Claim(Free, 3));
  CHECK_FALSE(season.Claim(Free, 0));
  CHECK_FALSE(season.Claim(Normal, 1));
  CHECK(season.Gems() == 1);
  IBattlePassTools::Get().PurchaseNormalTrack();
  CHECK(season.Claim(Normal, 1));
  CHECK(season.Gems() == 11);
  season.Reach(4);
  CHECK(season.Claim(Free, 4));  // something else for the uniform that the player has
  CHECK(season.Gems() == 1011);
}

TEST_CASE("wherever the game is killed, balances and the season agree") {
  Season season;
  season.Reach(2);
  season.Get<CurrentBattlePass>().Save();
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 5, "gift");
  season.KeepModulesDatabase();
  SUBCASE("after a prize") {
    CHECK(season.Claim(Free, 1));
    season.RestartWithKeptDatabase(Season::kEvening);
    CHECK_FALSE(season.Claim(Free, 1));
    CHECK(season.Gems() == 6);
  }
  SUBCASE("after points for gems, and a track") {
    CHECK(season.Get<BattlePassProgressContext>().TryAddByHard());
    IBattlePassTools::Get().PurchaseEliteTrack();
    season.RestartWithKeptDatabase(Season::kEvening);
    CHECK(season.Record()->currentLevel == 4);
    CHECK(season.Record()->hasElite);
    CHECK(season.Gems() == 0);
  }
  SUBCASE("after the season was paid out") {
    season.Restart("2027-02-01 07:59:58");
    season.Wait(5);
    CHECK(season.Gems() == 8);
    CHECK(Windows::shown == "3 ");
    season.RestartWithKeptDatabase("2027-02-01 08:01:00");
    CHECK(season.Gems() == 8);
    CHECK(season.Record()->battlePassScheduleId == 2);
    CHECK(season.Record()->currentLevel == 1);
  }
}

TEST_CASE("the end pays out what was not taken, and the next season begins") {
  Season season("2027-02-01 07:59:50");
  auto& tools = IBattlePassTools::Get();
  CHECK(tools.GetTimeCurrentBattlePassFinish() == Utility::UnixTimeFromText("2027-02-01 08:00:00"));
  CHECK(tools.GetTimeToNextBattlePass() == Utility::UnixTimeFromText("2027-02-01 08:00:00"));
  season.Reach(3);
  CHECK(season.Claim(Free, 1));
  ShopSlotUserDataStorage::Get().GetDataOrCreateNew(250, true)->buyCount = 1;
  double paidOut = 6;
  SUBCASE("") {}
  SUBCASE("with a track that was bought at the last moment") {
    Windows::lastChance = [] { IBattlePassTools::Get().PurchaseNormalTrack(); };
    paidOut = 76;
  }
  SUBCASE("but not to a player who never heard of it") {
    Windows::isExplained = false;
    paidOut = 0;
  }
  season.Wait(15);
  CHECK(season.Gems() == 1 + paidOut);
  CHECK(Windows::shown == (paidOut > 0 ? fmt::format("{} ", paidOut) : ""));
  CHECK(season.Record()->battlePassScheduleId == 2);
  CHECK_FALSE(season.Record()->hasNorm);
  CHECK(ShopSlotUserDataStorage::Get().GetDataOrCreateNew(250, true)->buyCount == 0);
  CHECK(tools.GetTimeToNextBattlePass() == -1);
}

TEST_CASE("a season that had more levels in another version is paid out up to the last one of this") {
  Season season;
  season.Reach(9);
  season.Record()->lastVisibleRewardedLevel = 9;
  season.Get<CurrentBattlePass>().Save();
  season.Restart(Season::kEvening);
  CHECK(season.Record()->lastVisibleRewardedLevel == 4);  // the window has no more rows
  season.Restart("2027-02-02 08:00:00");
  season.Wait(1);
  CHECK(season.Gems() == 1007);
  CHECK(season.Record()->battlePassScheduleId == 2);
}

TEST_CASE("a season whose end is mistyped goes on until the next one begins") {
  Season season;
  auto follow = [&](const char* now, const char* end) {
    Time::DriveByHand(Utility::UnixTimeFromText(now));
    Utility::SetTimeDiffServer(0);
    season.Get<DataManagement::IStoragesContainer>().UpdateFromFirebaseRemoteConfig(fmt::format(
        R"({{"BattlePassSchedule": [{{"id": 1, "bpId": 1, "startDate": "2027-01-01 08:00:00", "endDate": "{}"}}]}})",
        end));
    IApplicationStateTools::Get().SendGameStarted({}).Forget();
    season.Wait(1);
    return season.Record()->battlePassScheduleId;
  };
  CHECK(follow("2027-01-11 08:00:00", "2026-02-01 08:00:00") == 1);
  CHECK(follow("2027-01-12 08:00:00", "soon") == 1);
  CHECK(follow("2027-02-02 08:00:00", "soon") == 2);
}

TEST_CASE("a season whose pass is mistyped doesn't begin, but the next one does") {
  Season season("2027-01-01 07:59:50");
  season.Get<DataManagement::IStoragesContainer>().UpdateFromFirebaseRemoteConfig(
      R"({"BattlePassSchedule": [{"id": 1, "bpId": 9, "endDate": "2027-01-01 08:00:10"},
                                 {"id": 2, "bpId": 1, "startDate": "2027-01-01 08:00:10"}]})");
  season.Wait(15);
  CHECK_FALSE(season.Record());
  season.Wait(10);
  REQUIRE(season.Record());
  CHECK(season.Record()->battlePassScheduleId == 2);
}

TEST_CASE("remote values can't take the levels from the pass that is played") {
  Season season;
  season.Record()->battlePassId = 9;  // one that only they know
  auto& tables = season.Get<DataManagement::IStoragesContainer>();
  CHECK_THROWS(tables.CheckRemoteConfig(R"({"BattlePass": [{"id": 9}]})"));
}

TEST_CASE("a season that ends in an event is paid out when the player is back") {
  Season season("2027-02-01 07:59:50");
  LevelIsInEventState::Set(true);
  season.Wait(60);
  CHECK(season.Gems() == 0);
  CHECK(season.Record()->battlePassScheduleId == 1);
  LevelIsInEventState::Set(false);
  season.Wait(1);
  CHECK(season.Gems() == 1);
  CHECK(season.Record()->battlePassScheduleId == 2);
}

TEST_CASE("between seasons there is none, and a season that was called off is forgotten") {
  Season season("2026-12-31 12:00:00");
  auto& tools = IBattlePassTools::Get();
  CHECK_FALSE(season.Record());
  CHECK(tools.GetCurrentBattlePassId() == 0);
  CHECK_FALSE(tools.CanAddPoints());
  CHECK(tools.GetTimeToNextBattlePass() == Utility::UnixTimeFromText("2027-01-01 08:00:00"));

  season.Restart(Season::kEvening);
  CHECK_FALSE(IBattlePassTools::Get().AnyBattlePassWasActive());
  season.Restart(Season::kEvening);
  CHECK(IBattlePassTools::Get().AnyBattlePassWasActive());  // from now on it can't be switched off
  IBattlePassTools::Get().PurchaseNormalTrack();
  ShopSlotUserDataStorage::Get().GetDataOrCreateNew(250, true)->buyCount = 1;
  season.Get<DataManagement::IStoragesContainer>().UpdateFromFirebaseRemoteConfig(
      R"({"BattlePassSchedule": [{"id": 1, "bpId": 1, "disabled": true}]})");
  IApplicationStateTools::Get().SendGameStarted({}).Forget();
  CHECK_FALSE(season.Get<CurrentBattlePass>().IsActive());
  CHECK(ShopSlotUserDataStorage::Get().GetDataOrCreateNew(250, true)->buyCount == 0);
}
