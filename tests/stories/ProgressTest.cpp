#include <functional>
#include <random>
#include <set>

#include <doctest/doctest.h>

#include "FullDisk.h"
#include "advertising/AdManager.h"
#include "app/ApplicationController.h"
#include "engine/base/Files.h"
#include "engine/base/Time.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Application.h"
#include "game/AllPlayerRecords.h"
#include "game/base/TableTexts.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "modules/data_management/IStoragesContainer.h"
#include "season/rules/BattlePassHeterogeneousDataWrapper.h"
#include "season/rules/BattlePassRewardContext.h"
#include "season/rules/BattlePassUserStorage.h"
#include "server/ClientServerMessage.h"
#include "server/SavesData.h"
#include "services/local/OutsideWorld.h"
#include "shop/ShopController.h"
#include "stories/Newcomer.h"
#include "tutorial/TutorialController.h"
#include "ui/WindowController.h"

namespace {

template <class... S>
void Begin(int id) {
  (S::Get().UpdateItem(*S::Get().GetDataOrCreateNew(id, true)), ...);
}

auto& Modules() { return Scene::Get().Services().Get<DataManagement::IStoragesContainer>(); }

void PlayForAWhile() {
  auto& player = PlayerUserStorage::Get();
  player.GetData().level = 4;
  LevelUserStorage::Get().RemoveItem(1);  // the first is passed
  LevelHelper::Get().Init();
  LevelHelper::Get().AddMoney(700);  // a bench costs less: the first guest brings what is missing
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 1234, "gift");
  player.AcceptLicense();
  Begin<BenchUserStorage, UpgradeUserStorage, RelicUserStorage, FreeChestWatchUserStorage, BoostUserStorage,
        AdCooldownUserStorage, ShopSlotUserDataStorage, EquipmentUserStorage, ActionUserStorage,
        TutorialUserDataStorage, TokenUserStorage, WheelOfFortuneUserStorage, StaffUserStorage,
        ShopOfferUserStorage, ThreeDaysRewardUserDataStorage, DishOfTheDayUserStorage, QuestUserStorage,
        SubscriptionUserStorage, AnimalUserStorage, ShopEventUserStorage, ProgressEventManagerUserStorage,
        ProgressEventInvestorUserStorage, ProgressEventUserStorage, MarathonUserStorage, MoneyBoxUserStorage>(
      0);
  BattlePassUserData season;  // one that is still to come: nothing changes in it
  season.battlePassId = 1;
  season.battlePassScheduleId = 10;
  season.lastTimeReset = int(Player::kNewYear);
  season.currentLevel = 9;
  Scene::Get().Services().Get<IBattlePassHeterogeneousData>().SetAnyBattlePassWasActive(true);
  Modules().Get<BattlePassUserStorage>()->Add(std::make_shared<BattlePassUserData>(season));
  Modules().Get<BattlePassUserStorage>()->Update(std::make_shared<BattlePassUserData>(season));
}

Json ReadRecords(const std::string& save) {
  Json records = Json::parse(save);
  for (auto* time : {"lastEntranceTime", "lastOfferShowTime"})  // a start sets them
    records["playerUserStorage"]["baseUserData"][0].erase(time);
  records["playerUserStorage"]["baseUserData"][0]["playerMarathon"].erase("todayFirstLoginTime");     // too
  for (auto& slot : records["shopSlotUserDataStorage"]["baseUserData"]) slot.erase("activatedTime");  // too
  return records;
}
Json AllRecords() { return ReadRecords(SavesData::Collect(Modules()).Result().value()); }

// The rows in any order.
std::set<std::string> RowsOf(const Json& table) {
  std::set<std::string> rows;
  for (auto& row : table.contains("baseUserData") ? table["baseUserData"] : table) rows.insert(row.dump());
  return rows;
}

// The next quests may begin with a start.
void CheckThatAllIsThere(const Json& records) {
  auto now = AllRecords();
  for (auto& [table, rows] : records.items()) {
    CAPTURE(table);
    auto found = RowsOf(now[table]), wanted = RowsOf(rows);
    CHECK(std::ranges::includes(found, wanted));
    if (table != "questuserStorage") CHECK(found.size() == wanted.size());
  }
}

void KillAndCompare(Player& player) {
  auto records = AllRecords();
  // A start notes which lessons are due, and what is on sale.
  for (auto* notes : {"tutorialUserStorage", "shopSlotUserDataStorage", "shopOfferUserStorage"})
    records.erase(notes);
  player.KillAndRestart();
  CheckThatAllIsThere(records);
}

auto Season() { return Modules().Get<BattlePassUserStorage>()->GetCurrentBattlePassOrDefault(); }

// The game itself may want to show something first.
void CloseWindowsUntil(Player& player, const std::function<bool()>& isThere) {
  for (int i = 0; i < 20 && !isThere(); ++i) {
    WindowController::Get().HideAllOpenedWindows();
    player.Wait(1, 0.1);
  }
  REQUIRE(isThere());
}

void OpenSeason(Player& player) {
  CloseWindowsUntil(player, [] { return !WindowController::Get().AnyWindowIsOpenedOrLoading(); });
  REQUIRE(player.Tap("battlePassButton"));
  REQUIRE(player.WaitToSee("rewardsContainer"));
  player.Wait(1);
}

struct Wealth {
  double gems = 0, tickets = 0, chests = 0;
  bool operator==(const Wealth&) const = default;
  Wealth operator+(const Wealth& more) const {
    return {gems + more.gems, tickets + more.tickets, chests + more.chests};
  }
};

Wealth Owned() {
  auto& player = PlayerHelper::Get();
  Wealth owned{player.GetMyMoney(CurrencyType::Hard)->count,
               player.GetMyMoney(CurrencyType::AdTicket)->count};
  for (auto& chests : PlayerUserStorage::Get().GetChestsInStock()) owned.chests += chests.count;
  return owned;
}

// The prizes of the season that he hasn't taken.
Wealth Waiting() {
  Wealth waiting;
  for (auto& reward : Scene::Get().Services().Get<BattlePassRewardContext>().GetNotClaimedRewards()) {
    auto* money = dynamic_cast<CurrencyReward*>(reward.get());
    if (money && money->type == CurrencyType::Hard) waiting.gems += money->count;
    if (money && money->type == CurrencyType::AdTicket) waiting.tickets += money->count;
    if (dynamic_cast<ChestReward*>(reward.get())) waiting.chests += reward->count;
  }
  return waiting;
}

// Builds what there is, takes what is offered, and goes on to the next restaurant.
void HurryOn(Player& player) {
  for (auto* button : {"_chestButton", "takeOtherGO", "toNextButton", "_claimButton", "continueGo",
                       "startButton", "closeButton"})
    player.Tap(button);
  if (!Manager::Get()) return;
  if (LevelController::IsLevelComplete()) player.Tap("_levelText");
  LevelHelper::Get().AddMoney(1e80);
  for (auto& bench : Manager::Get()->benches) {
    if (!bench->isOpened()) bench->Install();
    if (bench->HaveBoxes()) bench->OnBoxClick();
    for (int i = 0; i < 5 && bench->Lvl() < LevelHelper::Get().GetMaxBenchLevel(); ++i) bench->Upgrade();
  }
}

// Every table with its columns' declarations.
std::map<std::string, std::string> Tables(const std::filesystem::path& database) {
  std::map<std::string, std::string> tables;
  SqliteConnection connection(database);
  auto query = connection.Prepare("SELECT name, sql FROM sqlite_master WHERE type = 'table'");
  while (query.Step()) {
    auto sql = query.Text("sql");
    tables[query.Text("name")] = sql.substr(sql.find('('));
  }
  return tables;
}

}  // namespace

TEST_CASE("progress survives a kill, and on the backend even the loss of the device's records") {
  Player player;
  PlayForAWhile();
  player.KillAndRestart();  // the shop and the relics begin their records
  auto records = AllRecords();
  player.KillAndRestart();
  CheckThatAllIsThere(records);

  size_t saves = player.backend.Received("save").size();
  player.Wait(65);
  REQUIRE(WaitFor([&] { return player.backend.Received("save").size() > saves; }, 0.1));
  records = ReadRecords(player.backend.Received("save").back()["Payload"]["save"]);
  player.Kill();
  for (auto* file : {"user.sqlite", "user.sqlite-wal", "user_1.bin"}) {
    std::filesystem::remove(player.home.folder / file);
  }
  player.Start();
  player.WaitForStart();
  CheckThatAllIsThere(records);
  CHECK(PlayerUserStorage::Get().GetLevel() == 4);
}

TEST_CASE(
    "from the first start to a season's end nothing is lost or paid twice, whenever the game is killed") {
  Newcomer player(Utility::UnixTimeFromText("2027-01-31 12:00:00"));
  CHECK(player.Learns(Lesson::InstallBenchFirstLevel));  // and the game is killed at each hint
  TutorialController::Get()->SkipTutorial({});

  auto level = [] { return PlayerUserStorage::Get().GetLevel(); };
  for (; level() == 1; player.Wait(1, 0.1)) HurryOn(player);
  player.KillAndRestart();  // in the second restaurant the shop's records begin
  std::minstd_rand moments(8);
  for (int kill = 1; kill <= 10; ++kill) {
    CAPTURE(kill);
    for (auto left = 1 + moments() % 20; left > 0; --left) {
      HurryOn(player);
      player.Wait(.1 + double(moments() % 10) / 10, 0.1);
    }
    KillAndCompare(player);
  }
  REQUIRE(level() > 3);

  // Points for gems open levels of the season.
  player.toleratesErrors = true;  // the store's steps are logged as errors
  OutsideWorld::Get().payment = OutsideWorld::Payment::Pays;
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 100, "gift");
  OpenSeason(player);
  for (int i = 0; i < 2; ++i) {
    REQUIRE(player.Tap("buyPointButton"));
    REQUIRE(player.WaitToSee("byHardPriceText"));
    REQUIRE(player.Tap("byHardPriceText"));
    player.Wait(1);
  }
  KillAndCompare(player);
  OpenSeason(player);
  REQUIRE(player.Tap("normalTrackBuyButton"));
  REQUIRE(player.WaitToSee("benefitText"));
  REQUIRE(player.Tap("buyButton"));
  player.Wait(2);  // it is paid, and the store's page still open
  player.KillAndRestart();
  REQUIRE(WaitFor([] { return Season()->hasNorm; }, 0.1));

  // What he takes no longer waits for him, and nothing else changes.
  auto all = Waiting() + Owned();
  for (auto* prize : {"freeRewardView.button", "normalRewardView.button"}) {  // a ticket and a chest
    CAPTURE(prize);
    OpenSeason(player);
    auto waiting = Waiting();
    REQUIRE(player.Tap(prize, 3));
    CHECK(Waiting() != waiting);
    KillAndCompare(player);
    CHECK(Waiting() + Owned() == all);
  }

  // The season ends, and pays what still waits.
  player.KillAndRestart(Utility::UnixTimeFromText("2027-02-01 07:59:00") - Time::DeviceUtc());
  REQUIRE(Season()->battlePassScheduleId == 2);
  all = Waiting() + Owned();
  CHECK(Waiting().gems > 0);
  player.Wait(60, 0.5);
  CloseWindowsUntil(player, [] { return !Season(); });
  player.Look("season-end");
  CHECK(Owned() == all);
  player.KillAndRestart();
  CloseWindowsUntil(player, [] { return Season() != nullptr; });
  CHECK(Season()->battlePassScheduleId == 3);
  CHECK(Owned() == all);
  KillAndCompare(player);
}

TEST_CASE("a save that was taken doesn't come back over what was played since") {
  Player player;
  player.backend.Behave("ping", {});  // the backend's own clock counts here
  REQUIRE(WaitFor([&] { return player.backend.Received("save").size() == 1; }, 0.1));
  player.Kill();
  for (auto* file : {"user.sqlite", "user_1.bin", "preferences.json"}) {  // as on a new device
    std::filesystem::remove(player.home.folder / file);
  }
  player.backend.Behave("ts", {.httpStatus = 500});
  player.Start();
  player.WaitForStart();
  PlayerUserStorage::Get().UpdateMoney(1234);
  player.KillAndRestart();
  CHECK(PlayerUserStorage::Get().GetHard().count == 1234);
}

TEST_CASE("the backend gets a save when the game starts, then once a minute and when the player leaves") {
  Player player;
  auto Saves = [&] { return player.backend.Received("ts").size(); };
  REQUIRE(WaitFor([&] { return Saves() == 1; }));
  player.Wait(59);
  CHECK(Saves() == 1);
  CHECK(AdManager::Get().IsInterstitialAvailable());
  player.Wait(4);
  REQUIRE(WaitFor([&] { return Saves() == 2; }));

  // The device's clock can be set at any time, also back.
  constexpr double kYear = 365 * 86400;
  for (double years : {1, -1}) {
    size_t before = Saves();
    Time::TurnDeviceClock(years * kYear);
    player.Wait(63);
    REQUIRE(WaitFor([&] { return Saves() == before + 1; }));
  }

  // Who has gone away may come back with another clock.
  player.backend.Behave("ping", {.httpStatus = 500});
  size_t before = Saves();
  Application::Get().SetFocus(false);
  REQUIRE(WaitFor([&] { return Saves() == before + 1; }));  // at once
  player.Wait(100);
  Application::Get().SetFocus(true);
  player.Wait(10);
  CHECK(Saves() == before + 1);
  CHECK(player.Sees("connectingGO"));
  player.backend.Behave("ping", {.answer = R"({"diffTime": 0})"});
  REQUIRE(WaitFor([&] { return Saves() == before + 2; }, 0.1));
  player.Wait(1);
  CHECK_FALSE(player.Sees("connectingGO"));
  CHECK(player.Tap("dock.myLockedButton", 1));
}

// As another device of the same player would that was started with the first save.
static void SaveElsewhere(Player& player, double gems) {
  auto payload = player.backend.Received("save").front()["Payload"];
  auto save = Json::parse(payload["save"].get<std::string>());
  save["playerUserStorage"]["baseUserData"][0]["myCurrency"]["count"] = gems;
  payload["save"] = save.dump();
  payload["saveTime"] = int(Time::DeviceUtc());
  auto send = [](std::string text) -> Task<> { co_await ClientServerMessage("save", text).Send(); };
  auto sending = send(payload.dump());
  REQUIRE(WaitFor([&] { return sending.IsOver(); }));
}

TEST_CASE("who has played on another device goes on from there, and keeps what was bought here") {
  Player player;
  auto saves = [&] { return player.backend.Received("save").size(); };
  REQUIRE(WaitFor([&] { return saves() == 1; }, 0.1));
  REQUIRE(ShopController::Get().GrantPurchase("bought here", [] {
    ShopController::Get().IssueReward(*ShopSlotDataStorage::Get().GetObjectByID(1));
  }));
  REQUIRE(WaitFor([&] { return saves() == 2; }, 0.1));
  SUBCASE("when this one was left open") {
    player.Wait(5);
    SaveElsewhere(player, 1234);
  }
  SUBCASE("when this one is looked at again") {
    Application::Get().SetFocus(false);
    REQUIRE(WaitFor([&] { return saves() == 3; }, 0.1));
    player.Wait(5);
    SaveElsewhere(player, 1234);
    Application::Get().SetFocus(true);
  }
  SUBCASE("when this one lost the connection while it started") {
    player.Kill();
    player.backend.Behave("ping", {.httpStatus = 500});
    size_t pings = player.backend.Received("ping").size();
    player.Start();
    REQUIRE(WaitFor([&] { return player.backend.Received("ping").size() > pings; }, 1 / 30.));
    player.Wait(600, 0.5);
    SaveElsewhere(player, 1234);
    player.backend.Behave("ping", {.answer = R"({"diffTime": 0})"});
    player.WaitForStart();
  }
  auto tells = [&] { return player.Reads("infoText").starts_with("You have played on another device"); };
  REQUIRE(WaitFor(tells, 0.1));
  player.Wait(1);
  player.Look("story-other-device");
  size_t before = saves();
  player.Wait(130);
  Application::Get().SetFocus(false);
  Application::Get().SetFocus(true);
  player.Wait(5);
  CHECK(saves() == before);

  REQUIRE(player.Tap("closeButton"));
  REQUIRE(WaitFor([] { return Application::Get().IsRestarting(); }, 1 / 30.));
  for (int start = 1; start <= 2; ++start) {
    player.KillAndRestart();
    player.Wait(2);
    CHECK(PlayerUserStorage::Get().GetHard().count == 1234 + 25);
    REQUIRE(WaitFor([&] { return saves() == before + size_t(start); }, 0.1));
  }
}

TEST_CASE("who closes the game finds all of it on his other devices") {
  Player player;
  auto saves = [&] { return player.backend.Received("save"); };
  REQUIRE(WaitFor([&] { return saves().size() == 1; }, 0.1));
  auto close = [] {
    auto& application = Application::Get();
    application.Close();
    CHECK_FALSE(application.IsQuitting());
    REQUIRE(WaitFor([&] { return application.IsQuitting(); }, 0.1));
  };
  SUBCASE("at once") {
    PlayerUserStorage::Get().UpdateMoney(50);
    close();
    REQUIRE(saves().size() == 2);
    auto left = Json::parse(saves().back()["Payload"]["save"].get<std::string>());
    CHECK(left["playerUserStorage"]["baseUserData"][0]["myCurrency"]["count"] == 50);
  }
  SUBCASE("unless the backend takes long") {
    player.backend.Behave("get_save", {.delaySeconds = 3});
    double before = Time::RealNow();
    close();
    CHECK(Time::RealNow() - before == doctest::Approx(2).epsilon(0.1));
    CHECK(saves().size() == 1);
  }
  SUBCASE("unless he has played on there: then the game just ends") {
    player.Wait(5);
    SaveElsewhere(player, 1234);
    close();
    CHECK(saves().size() == 2);
  }
  SUBCASE("unless he has left it as it began, and then played on there") {
    player.Kill();
    player.Start();
    REQUIRE(WaitFor([] { return ApplicationController::Get(); }, 1 / 30.));
    Application::Get().SetFocus(false);
    REQUIRE(WaitFor([] { return Application::Get().closing.HasSubscribers(); }, 1 / 30.));
    SaveElsewhere(player, 1234);
    close();
    CHECK(saves().size() == 2);
  }
}

TEST_CASE("while the backend can't say whether another device has played on, nothing is sent") {
  Player player;
  auto saves = [&] { return player.backend.Received("save").size(); };
  REQUIRE(WaitFor([&] { return saves() == 1; }, 0.1));
  player.backend.Behave("get_save", {.httpStatus = 500});
  size_t questions = player.backend.Received("get_save").size();
  player.Wait(65);
  REQUIRE(WaitFor([&] { return player.backend.Received("get_save").size() == questions + 1; }));
  player.Wait(5);
  CHECK(saves() == 1);
  player.backend.Behave("get_save", {});
  player.Wait(65);
  REQUIRE(WaitFor([&] { return saves() == 2; }, 0.1));
}

TEST_CASE("a disk that fills up is told at once") {
  Player player;
  player.toleratesErrors = true;
  FullDisk disk;
  PlayerUserStorage::Get().UpdateMoney(5);
  REQUIRE(WaitFor([&] { return player.Reads("infoText").starts_with("Your progress can’t be saved"); }, 0.1));
}

TEST_CASE("what a first start leaves behind, and what it tells the backend") {
  Player player;
  REQUIRE(WaitFor([&] { return player.backend.Received("save").size() == 1; }));
  std::string commands = " ";
  for (auto& request : player.backend.Requests()) {
    // Who comes back from the question about advertising asks for the time and a newer save again.
    if (!commands.contains(" " + request.command + " ")) commands += request.command + " ";
  }
  CHECK(commands.starts_with(" get_save ping ts save "));
  CHECK(player.backend.Received("get_save")[0]["Payload"]["saveTime"] == 0);
  CHECK(player.backend.Received("get_save")[0]["Payload"]["uid"] == "");
  CHECK(player.backend.Received("ping")[0]["Payload"]["buildNumber"] == 265);

  auto records = Tables(player.home.folder / "user.sqlite");
  CHECK(records.size() == 30);
  for (auto& [name, columns] : records) {
    CAPTURE(name);
    CHECK(columns == "(id INTEGER PRIMARY KEY NOT NULL, DATA DATA NOT NULL)");
  }
  auto modules = Tables(player.home.folder / "user_1.bin");
  CHECK(modules.size() == 2);
  CHECK(modules["heterogeneous"].contains("DATA BLOB NOT NULL"));
  CHECK(modules["battle_pass"].contains("DATA BLOB NOT NULL"));

  Json me;
  DBHelper::LoadObject<PlayerUserData>(
      0, [&](auto& row) { me = Json::parse(BaseUserData::Decrypt(row.Text(DBHelper::dataField))); });
  CHECK(me["level"] == 1);
  CHECK(me["cityID"] == 1);
  CHECK(me["lastPlayerEventId"] == -1);
  for (auto* currency : {"myCurrency", "myCurrencyEssence", "adTickets", "skinTokens", "eliteSkinTokens"}) {
    CHECK(me[currency]["count"] == 0);
  }

  for (auto& file : std::filesystem::recursive_directory_iterator(player.home.folder)) {
    CAPTURE(file.path());
    using enum std::filesystem::perms;
    CHECK((file.status().permissions() & (group_all | others_all)) == none);
  }

  auto Log = [&](const char* file) { return ReadFile(player.home.folder / "cache" / file).value_or(""); };
  Application::Get().Quit();
  player.KillAndRestart();
  CHECK(Log("prev_log.txt").starts_with("Log file created at 01-01-2026  00:00:00"));
  CHECK(Log("prev_log.txt").ends_with("\r\n####\r\n\r\n"));
  CHECK(Log("log.txt").starts_with("Log file created at "));
}

TEST_CASE("the loader says when the backend can't be reached, and the game starts as soon as it can") {
  Player player;
  player.backend.Behave("get_save", {.httpStatus = 500});
  player.Kill();
  size_t before = player.backend.Received("get_save").size();
  player.Start();
  REQUIRE(WaitFor([&] { return player.backend.Received("get_save").size() == before + 1; }, 0.01));
  player.Wait(3);
  CHECK_FALSE(player.Sees("connectingGO"));
  player.Wait(2);
  CHECK(player.Sees("connectingGO"));
  CHECK(player.backend.Received("get_save").size() < before + 6);  // with pauses between them
  player.Look("story-connecting");
  player.backend.Behave("get_save", {});
  player.WaitForStart();
  CHECK_FALSE(player.Sees("connectingGO"));
  CHECK(player.Sees("dock"));
}

TEST_CASE("where nothing can be saved the player is told, and the game starts as soon as it can") {
  Player player;
  PlayerUserStorage::Get().UpdateMoney(1234);
  player.Kill();
  player.toleratesErrors = true;
  auto& home = player.home.folder;
  auto away = home.string() + "-away";
  std::filesystem::rename(home, away);
  WriteFile(home, "a file where the folder should be");
  player.Start();
  for (int i = 0; i < 2; ++i) {
    REQUIRE(
        WaitFor([&] { return player.Reads("infoText").starts_with("Your progress can’t be saved"); }, 0.1));
    player.Wait(1);
    player.Look("story-no-room");
    if (i == 1) {
      std::filesystem::remove(home);
      std::filesystem::rename(away, home);
    }
    REQUIRE(player.Tap("closeButton"));
  }
  player.WaitForStart();
  CHECK(PlayerUserStorage::Get().GetHard().count == 1234);
}
