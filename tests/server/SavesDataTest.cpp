#include <fstream>

#include <doctest/doctest.h>

#include "FullDisk.h"
#include "TestBackend.h"
#include "TestHome.h"
#include "app/StartupInstaller.h"
#include "engine/device/DeviceFolders.h"
#include "engine/device/Preferences.h"
#include "engine/objects/Scene.h"
#include "game/GameTables.h"
#include "game/PlayerRecords.h"
#include "game/base/ServerTime.h"
#include "game/benches/BenchUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/data_management/IStoragesStartup.h"
#include "modules/data_management/TestHeterogeneousUserDataWrapper.h"
#include "server/GetSaveCommand.h"
#include "server/GetSaveCommandService.h"
#include "server/LastSaveTime.h"
#include "server/SaveCommand.h"

namespace {

// A game that can be killed and started again, up to the moment when its records are loaded.
struct Device {
  TestBackend backend;
  TestHome home;

  Device() { Begin(); }
  void Begin() {
    DeviceFolders::Get().SetHome(home.folder);
    StartupInstaller::InstallBindings(Scene::Get().Services());
    InitDeployStorages();
  }
  void KillAndBegin() {
    home.Restart();
    Begin();
  }
  template <class T>
  T& Service() {
    return Scene::Get().Services().Get<T>();
  }

  void LoadRecords() {
    InitUserStorages();
    Finish(Service<DataManagement::IStoragesStartup>().InitReadWriteStorages());
  }
  void Finish(const auto& task) {
    REQUIRE(WaitFor([&] { return task.IsDone(); }, 0.1));
  }
  void Start() {
    Finish(GetSaveCommand::SendRequest(Service<DataManagement::IStoragesStartup>()));
    LoadRecords();
  }
  void Save() { Finish(GetSaveTimeCommand::SendRequest(Service<DataManagement::IStoragesContainer>())); }
};

PlayerUserData& Me() { return PlayerUserStorage::Get().GetData(); }

void Earn(double money) {
  Me().myCurrency.count = money;
  PlayerUserStorage::Get().UpdateItem(Me());
}

}  // namespace

TEST_CASE("the backend keeps all records and gives them back to a device that has lost its own") {
  Device device;
  device.Start();
  auto asked = device.backend.Received("get_save")[0]["Payload"];
  CHECK(asked["saveTime"] == 0);
  CHECK(asked["uid"] == "");
  CHECK(asked["pf_token"] == "");
  auto uid = Preferences::Get().GetText("UserServerID");
  CHECK_FALSE(uid.empty());

  Earn(77);
  device.Service<DataManagement::ITestHeterogeneousUserData>().SetValue(5);
  device.Save();
  auto saved = device.backend.Received("save")[0]["Payload"];
  CHECK(saved["uid"] == uid);
  CHECK(saved["udid"] == asked["udid"]);
  CHECK(saved["saveTime"] == Preferences::Get().GetInt("LastSaveTime"));

  Earn(99);  // and is killed before the next save
  device.KillAndBegin();
  device.Start();
  CHECK(Me().myCurrency.count == 99);
  CHECK(device.backend.Received("get_save")[1]["Payload"]["saveTime"] == saved["saveTime"]);

  device.home.Restart();
  double money = 99;
  for (std::string database : {"user.sqlite", "user_1.bin"}) {
    auto file = device.home.folder / database;
    auto Damage = [&](const std::function<void()>& how) {
      how();
      if (database == "user.sqlite") money = 77;  // the save's
    };
    SUBCASE((database + " is gone").c_str()) {
      Damage([&] { std::filesystem::remove(file); });
    }
    SUBCASE((database + " is empty").c_str()) {
      Damage([&] { std::filesystem::resize_file(file, 0); });
    }
    SUBCASE((database + " has lost its end").c_str()) {
      Damage([&] { std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2); });
    }
    SUBCASE((database + " is something else").c_str()) {
      Damage([&] { std::ofstream(file, std::ios::binary) << "the dog ate it" << std::string(9999, '?'); });
    }
  }
  SUBCASE("it was killed when the modules' records were about to come back") {
    std::filesystem::remove(device.home.folder / "user_1.bin");
    device.Begin();
    device.Finish(GetSaveCommand::SendRequest(device.Service<DataManagement::IStoragesStartup>()));
    device.home.Restart();
    SqliteConnection(device.home.folder / "user_1.bin").Execute("CREATE TABLE battle_pass (id, DATA)");
  }
  device.Begin();
  device.Start();
  CHECK(device.backend.Received("get_save").back()["Payload"]["saveTime"] == 0);
  CHECK(Me().myCurrency.count == money);
  CHECK(device.Service<DataManagement::ITestHeterogeneousUserData>().Value() == 5);
}

TEST_CASE("only what can't be read comes back from an older save, and a copy of it stays") {
  Device device;
  device.Start();
  auto& modules = device.Service<DataManagement::ITestHeterogeneousUserData>();
  modules.SetValue(5);
  Earn(77);
  BenchUserStorage::Get().GetDataOrCreateNew(3, true)->Level = 4;
  BenchUserStorage::Get().UpdateItem(*BenchUserStorage::Get().GetDataOrCreateNew(3, true));
  device.Save();
  auto saveTime = Preferences::Get().GetInt("LastSaveTime");
  Earn(99);
  bool isInSave = true;
  std::string damaged = "user.sqlite";
  SUBCASE("a record") { DBHelper::Provider().Execute("UPDATE BenchData SET DATA = 'the dog again'"); }
  SUBCASE("a record that the backend doesn't know") {
    DBHelper::Provider().Execute("UPDATE BenchData SET DATA = 'the dog again', id = 8");
    isInSave = false;
  }
  SUBCASE("an object of a module") {
    damaged = "user_1.bin";
    device.home.Restart();
    SqliteConnection connection(device.home.folder / damaged);
    connection.Execute("UPDATE heterogeneous SET DATA = substr(DATA, 1, length(DATA) - 7)");
  }
  device.KillAndBegin();
  device.Start();
  CHECK(device.backend.Received("get_save")[1]["Payload"]["saveTime"] == saveTime);
  CHECK(device.backend.Received("get_save")[2]["Payload"]["saveTime"] == 0);
  CHECK(Me().myCurrency.count == 99);
  auto* bench = BenchUserStorage::Get().GetDataOrCreateNew(3, false);
  CHECK((bench ? bench->Level : 0) == (isInSave ? 4 : 0));
  CHECK(device.Service<DataManagement::ITestHeterogeneousUserData>().Value() == 5);
  CHECK(std::filesystem::exists(device.home.folder / (damaged + ".damaged")));
  device.Save();
  CHECK(device.backend.Received("save").size() == 2);
}

TEST_CASE("a table that can't be read as a whole comes back from the backend") {
  Device device;
  device.Start();
  Earn(77);
  device.Save();
  SUBCASE("from an older save") {}
  SUBCASE("from a newer one") { ForgetLastSaveTime(); }
  DBHelper::Provider().Execute("DROP TABLE PlayerData");
  DBHelper::Provider().Execute("CREATE TABLE PlayerData (id INTEGER PRIMARY KEY)");
  for (int start = 1; start <= 2; ++start) {
    device.KillAndBegin();
    device.Start();
    CHECK(Me().myCurrency.count == 77);
  }
}

TEST_CASE("an infinite amount holds the next save back") {
  Device device;
  device.Start();
  Earn(std::numeric_limits<double>::infinity());
  device.Save();
  CHECK(device.backend.Received("save").empty());
  Earn(5);
  device.Save();
  CHECK(device.backend.Received("save").size() == 1);
}

TEST_CASE("what was played on a full disk comes back from the backend") {
  Device device;
  device.Start();
  Earn(5);
  device.Save();
  {
    FullDisk disk;
    Earn(77);
    device.backend.Behave("ts", {.answer = fmt::format(R"({{"saveTime": {}}})", LastSaveTime() + 60)});
    device.Save();
  }
  device.KillAndBegin();
  device.Start();
  CHECK(Me().myCurrency.count == 77);
}

TEST_CASE("preferences that are lost or older don't bring an old save back") {
  Device device;
  device.Start();
  Earn(77);
  device.Save();
  Earn(99);
  device.home.Restart();
  std::filesystem::remove(device.home.folder / "preferences.json");
  device.Begin();
  device.Start();
  CHECK(Me().myCurrency.count == 99);
}

TEST_CASE("a save has a member for each table, in the order that the backend knows, and the modules' own") {
  Device device;
  device.Start();
  device.Save();
  auto save = Json::parse(device.backend.Received("save")[0]["Payload"]["save"].get<std::string>());
  std::string members;
  for (auto& [name, table] : save.items()) {
    members += name + " ";
    if (name != "save1") CHECK(table["baseUserData"].is_array());
  }
  CHECK(
      members ==
      "actionUserStorage addCooldownUserStorage benchUserStorage wheelOfFortuneUserStorage "
      "dishOfTheDayUserStorage staffUserStorage freeChestUserData equipmentUserStorage levelUserStorage "
      "playerUserStorage relicUserStorage shopSlotUserDataStorage tutorialUserStorage upgradeUserStorage "
      "tokenUserStorage threeDaysRewardUserData shopOfferUserStorage boostUserStorage staffSkinsUserStorage "
      "questuserStorage validatorUserStorage shopEventUserStorage subscriptionUserStorage "
      "animalUserStorage progressEventManagerUserStorage progressEventInvestorUserStorage "
      "progressEventUserStorage marathonUserData moneyBoxUserData battlePassNoteStorage save1 ");
  CHECK(save["save1"].size() == 2);
  CHECK(save["save1"]["battle_pass"]["Items"].is_array());
}

TEST_CASE("a save that lacks a table empties it") {
  Device device;
  device.Start();
  BenchUserStorage::Get().GetDataOrCreateNew(5, true);
  device.KillAndBegin();
  device.backend.Behave("get_save",
                        {.answer = R"({"save": "{\"playerUserStorage\":{\"baseUserData\":[{\"id\":0}]}}"})"});
  device.Start();
  CHECK(BenchUserStorage::Get().All().Count() == 0);
}

TEST_CASE("a save that can't be read leaves everything as it is, here and there") {
  struct Case {
    std::string save;
    bool isModules = false;
  };
  for (auto& [save, isModules] : {Case{"no JSON"},
                                  {R"({"benchUserStorage": 7})"},
                                  {R"({"save1": {"battle_pass": 7}})"},
                                  {R"({"save1": "lost"})"},
                                  {R"({"playerUserStorage": {"baseUserData": []}})"},
                                  {"no JSON", true}}) {
    CAPTURE(save);
    Device device;
    device.Start();
    Earn(99);
    device.KillAndBegin();
    device.backend.Behave("get_save", {.answer = Json{{"save", save}}.dump()});
    if (isModules) {
      device.Finish(device.Service<IGetSaveCommandService>().Send());
      device.LoadRecords();
    } else {
      device.Start();
    }
    CHECK(device.backend.Received("get_save").size() == 4);
    CHECK(Me().myCurrency.count == 99);
    device.Save();
    CHECK(device.backend.Received("save").empty());
  }
}

TEST_CASE("while a table could not be read no save leaves, and the backend's stays the newest") {
  Device device;
  SUBCASE("of the records") {
    DBHelper::Provider().Execute(
        "CREATE VIEW RelicUserData AS SELECT 1 AS id, abs(-9223372036854775808) AS DATA");
  }
  SUBCASE("of a module") {
    SqliteConnection(device.home.folder / "user_1.bin")
        .Execute("CREATE VIEW battle_pass AS SELECT 1 AS id, abs(-9223372036854775808) AS DATA");
  }
  device.Start();
  device.Save();
  CHECK(device.backend.Received("save").empty());
  CHECK(Preferences::Get().GetInt("LastSaveTime") == 0);
}

TEST_CASE("answers that come late or lack something don't bring an old save back") {
  Device device;
  device.Start();
  auto uid = Preferences::Get().GetText("UserServerID");
  device.backend.Behave("ts", {.delaySeconds = 2, .answer = R"({"saveTime": 100})", .times = 1});
  auto slow = GetSaveTimeCommand::SendRequest(device.Service<DataManagement::IStoragesContainer>());
  REQUIRE(WaitFor([&] { return device.backend.Requests().back().command == "ts"; }));
  device.backend.Behave("ts", {.answer = R"({"saveTime": 200})"});
  device.Save();
  CHECK_FALSE(slow.IsOver());
  device.Finish(slow);
  CHECK(Preferences::Get().GetInt("LastSaveTime") == 200);

  size_t saves = device.backend.Received("save").size();
  device.backend.Behave("ts", {.status = 1, .answer = R"({"saveTime": 300})"});
  device.Save();
  CHECK(device.backend.Received("save").size() == saves);
  CHECK(Preferences::Get().GetInt("LastSaveTime") == 200);

  device.backend.Behave("ts", {.answer = R"({"saveTime": 300})"});
  device.backend.Behave("save", {.answer = R"({"saveTime": 0, "uid": ""})"});
  device.Save();
  CHECK(Preferences::Get().GetInt("LastSaveTime") == 300);
  CHECK(Preferences::Get().GetText("UserServerID") == uid);
}

TEST_CASE("what was bought here stays when the same player's newer save comes, not when another's does") {
  Device device;
  device.Start();
  device.Save();
  auto save = device.backend.Received("save")[0]["Payload"]["save"];
  Me().purchasedInApps = {1};
  PlayerUserStorage::Get().AddXsollaPurchase(5);
  PlayerUserStorage::Get().RememberGrantedPurchase("here", 1);
  Json answer{{"save", save}};
  bool isSamePlayer = true, hasAccount = true;
  SUBCASE("the same") {}
  SUBCASE("his own, which he has found by his account") {
    answer["uid"] = "his";
    isSamePlayer = hasAccount = false;
  }
  SUBCASE("another") {
    answer["uid"] = "another";
    isSamePlayer = false;
  }
  SUBCASE("another, whose save can't be taken at once") {
    answer["uid"] = "another";
    isSamePlayer = false;
    device.KillAndBegin();
    device.backend.Behave("get_save", {.answer = R"({"save": "no JSON", "uid": "another"})"});
    device.Start();
  }
  if (hasAccount) PlayerUserStorage::Get().Sync();
  device.KillAndBegin();
  device.backend.Behave("get_save", {.answer = answer.dump()});
  device.Start();
  CHECK(Me().grantedPurchases.empty());
  CHECK(Me().owedPurchases.size() == isSamePlayer);
  CHECK(Me().xsollaPuchases.size() == (isSamePlayer || !hasAccount));
}

TEST_CASE("a save's time that can't be true is neither taken nor kept") {
  constexpr int kNever = 2147483647;
  Device device;
  device.Start();
  device.backend.Behave("ts", {.answer = R"({"saveTime": 2147483647})"});
  device.Save();
  int now = Utility::GetUnixTime();
  CHECK(LastSaveTime() <= now);
  CHECK(device.backend.Received("save")[0]["Payload"]["saveTime"] <= now);
  DBHelper::SetSaveTime(kNever);  // by an older version
  device.KillAndBegin();
  CHECK(LastSaveTime() == kNever);
  SetLastSaveTime(now);
  CHECK(LastSaveTime() == now);
}

TEST_CASE("a running game learns when another device has saved") {
  Device device;
  device.Start();
  device.Save();
  auto hasNewer = [&] {
    auto question = GetSaveCommand::HasNewer();
    REQUIRE(WaitFor([&] { return question.IsOver(); }, 0.1));
    return question.Result();
  };
  CHECK(hasNewer() == false);
  device.backend.Behave("get_save", {.httpStatus = 500});
  CHECK(hasNewer() == std::nullopt);

  // Its own save may arrive while it asks.
  device.backend.Behave("get_save", {.delaySeconds = 0.2, .answer = R"({"save": "own"})", .times = 1});
  auto question = GetSaveCommand::HasNewer();
  REQUIRE(WaitFor([&] { return device.backend.Requests().back().command == "get_save"; }));
  SetLastSaveTime(LastSaveTime() + 1);
  REQUIRE(WaitFor([&] { return question.IsOver(); }, 0.1));
  CHECK(question.Result() == false);

  device.backend.Behave("get_save", {.answer = R"({"save": "another's"})"});
  CHECK(hasNewer() == true);
}
