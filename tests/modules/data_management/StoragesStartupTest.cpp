#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "TestHome.h"
#include "app/StartupInstaller.h"
#include "game/GiveRows.h"
#include "modules/data_management/Finish.h"
#include "modules/data_management/SqliteDataProvider.h"
#include "modules/data_management/StoragesConfig.h"
#include "modules/data_management/StoragesContainer.h"
#include "modules/data_management/StoragesStartup.h"
#include "modules/data_management/TestHeterogeneousUserDataWrapper.h"
#include "modules/game_content/GameContentManagementDataStorage.h"
#include "season/rules/BattlePassHeterogeneousDataWrapper.h"
#include "season/rules/BattlePassScheduleStorage.h"
#include "season/rules/BattlePassStorage.h"
#include "season/rules/BattlePassUserStorage.h"

using namespace DataManagement;

namespace {

struct Listener : IStoragesHandler {
  explicit Listener(Lazy<IStoragesContainer> storages) : storages(storages) {}
  void OnStoragesPreInitComplete() override {
    told += storages->Get<BattlePassStorage>() ? "loaded " : "early ";
  }
  void OnStoragesInitComplete() override { told += "complete "; }
  Lazy<IStoragesContainer> storages;
  std::string told;
};

struct Services : Container {
  Services() {
    Bind<Listener, IStoragesHandler>();
    StartupInstaller::InstallBindings(*this);
  }
};

// The module's services from one start of the game to its end.
struct Modules {
  Services container;
  StoragesContainer& storages = container.Get<StoragesContainer>();
  StoragesStartup& startup = container.Get<StoragesStartup>();
  SqliteDataProvider& database = container.Get<SqliteDataProvider>();

  void Start() {
    Finish(startup.InitReadStorages());
    Finish(startup.InitReadWriteStorages());
  }
  Json Save() {
    Json save;
    CHECK(Finish(storages.Extract(save)));
    return save;
  }
  auto Tables() {
    return Finish(database.QueryScalars<std::string>("SELECT sql FROM sqlite_master ORDER BY rowid"));
  }
};

struct TestTable : JsonReadStorage<int, BaseData<int>> {
  using JsonReadStorage::JsonReadStorage;
};
const StorageInfoAttribute<TestTable> kTestTable(
    Module::TestInstaller,
    {.Capacity = 1, .TableName = "TestTable", .IsForTest = true, .TableNameOverrideForTest = "OtherTable"});

struct NeverMade : JsonReadStorage<int, BaseData<int>> {
  using JsonReadStorage::JsonReadStorage;
};
const StorageInfoAttribute<NeverMade> kNeverMade(Module::TestInstaller, {.Capacity = 1,
                                                                         .TableName = "NeverMade",
                                                                         .NotCreate = true});

}  // namespace

TEST_CASE("the start loads the tables of the modules and makes their database") {
  TestHome home;
  Modules modules;
  modules.Start();
  CHECK(modules.container.Get<Listener>().told == "loaded complete ");
  CHECK(modules.Tables() ==
        std::vector<std::string>{
            "CREATE TABLE heterogeneous (id INTEGER PRIMARY KEY NOT NULL, DATA BLOB NOT NULL)",
            "CREATE TABLE battle_pass (id INTEGER PRIMARY KEY NOT NULL, DATA BLOB NOT NULL)"});
  CHECK(std::filesystem::exists(home.folder / "user_1.bin"));

  auto& passes = *modules.storages.Get<BattlePassStorage>();
  for (auto& [id, season] : *modules.storages.Get<BattlePassScheduleStorage>()) {
    REQUIRE(passes.GetByKey(season->bpId));
    CHECK(passes.GetByKey(season->bpId)->levels.at(0).freeRewards.GetSingleReward());
  }
  CHECK(modules.storages.Get<GameContentManagementDataStorage>()->GetByName("StartAppSilenceDownload"));
  CHECK(modules.storages.GetByTableName<BattlePassStorage>("BattlePass") == &passes);
  CHECK_FALSE(home.Logged("rror"));
  CHECK_FALSE(modules.storages.Get<NeverMade>());
  CHECK(home.Logged("Instance type storage: "));
}

TEST_CASE("a module's single object is kept under the name of its type") {
  TestHome home;
  std::string name =
      "Vyr.Sources.Scripts.EnvironmentModules.DataManagementModule.Data.Storages.Heterogeneous."
      "TestHeterogeneousUserData";
  {
    Modules modules;
    modules.Start();
    auto& data = modules.container.Get<ITestHeterogeneousUserData>();
    CHECK(data.Value() == 0);
    CHECK(modules.Save().dump() == R"({"heterogeneous":{"Items":[]},"battle_pass":{"Items":[]}})");
    data.SetValue(7);
    modules.container.Get<IBattlePassHeterogeneousData>().SetAnyBattlePassWasActive(true);
    data.SetValue(5);
    auto rows = modules.Save()["heterogeneous"]["Items"];
    REQUIRE(rows.size() == 2);
    CHECK(rows[0] == Json{{"id", 1}, {"DataType", name}, {"Data", "EAAAABBWYWx1ZQAFAAAAAA=="}});
    CHECK(rows[1]["DataType"] ==
          "Vyr.Sources.Scripts.BattlePassModule.Data.Storages.BattlePassHeterogeneousData");
  }
  home.Restart();
  Modules modules;
  modules.Start();
  CHECK(modules.container.Get<ITestHeterogeneousUserData>().Value() == 5);
  CHECK(modules.container.Get<IBattlePassHeterogeneousData>().AnyBattlePassWasActive());
}

TEST_CASE("a cloud save takes the place of what is on the device") {
  TestHome home;
  Json save;
  {
    Modules modules;
    modules.Start();
    auto& seasons = *modules.storages.Get<BattlePassUserStorage>();
    auto season = seasons.NewObject();
    season->battlePassId = 3;
    season->claimedFreeLevels = {1, 2};
    seasons.Update(season);
    save = modules.Save();
    season->battlePassId = 4;
    seasons.Update(season);
  }
  auto passAfter = [&](const Json& given, bool isTaken) {
    home.Restart();
    Modules modules;
    CHECK(modules.startup.SetReadWriteSaveData(given) == isTaken);
    modules.Start();
    auto season = modules.storages.Get<BattlePassUserStorage>()->GetByKey(1);
    return season ? season->battlePassId : 0;
  };
  CHECK(passAfter(nullptr, true) == 4);
  auto broken = save;
  broken["battle_pass"]["Items"][0]["claimedFreeLevels"] = "many";
  CHECK(passAfter(broken, false) == 4);
  CHECK(passAfter(save, true) == 3);
  CHECK(passAfter(nullptr, true) == 3);
  CHECK(passAfter(Json::object(), true) == 0);
}

TEST_CASE("remote rows take their places in the tables that come with the game") {
  TestHome home;
  Modules modules;
  modules.Start();
  auto& storages = modules.storages;
  auto& passes = *storages.Get<BattlePassStorage>();
  int count = passes.Count();
  storages.UpdateFromFirebaseRemoteConfig("");
  storages.UpdateFromFirebaseRemoteConfig(
      R"({"BattlePass":[{"id":3,"bpBuy":77},{"id":99,"levels":[{}]}],"battle_pass":[{"id":3}],"Elsewhere":5})");
  CHECK(passes.GetByKey(3)->bpBuy == 77);
  CHECK_FALSE(passes.GetByKey(3)->levels.empty());
  CHECK(passes.Count() == count + 1);
  CHECK(storages.Get<BattlePassUserStorage>()->Count() == 0);
  CHECK_THROWS(storages.UpdateFromFirebaseRemoteConfig("[]"));
  CHECK_THROWS(storages.UpdateFromFirebaseRemoteConfig(R"({"BattlePass":[{"id":"four"}]})"));

  storages.Get<GameContentManagementDataStorage>()->Override(
      Json::parse(R"([{"id":1,"humanReadableKey":"Renamed","labels":["a"]}])"));
  CHECK(storages.Get<GameContentManagementDataStorage>()->GetByName("Renamed"));
  CHECK_FALSE(storages.Get<GameContentManagementDataStorage>()->GetByName("StartAppSilenceDownload"));
}

TEST_CASE("the player's storages can be wiped") {
  TestHome home;
  Modules modules;
  modules.storages.ClearReadWriteStoragesBySqlQuery();  // opens the database itself
  modules.Start();
  auto& seasons = *modules.storages.Get<BattlePassUserStorage>();
  auto write = [&] { Finish(seasons.UpdateAsync(seasons.NewObject())); };
  auto stored = [&] { return Finish(modules.database.GetMaxId("battle_pass")); };

  write();
  Finish(modules.storages.ClearReadWriteStorages());
  CHECK(stored() == 0);
  CHECK(modules.storages.Get<BattlePassStorage>()->Count() > 0);
  write();
  auto save = modules.Save();
  Finish(modules.storages.ClearAllStorages());
  CHECK(stored() == 0);
  CHECK(modules.storages.Get<BattlePassStorage>()->Count() == 0);
  auto import = modules.storages.Import(Json(save));
  Finish(import);
  CHECK(seasons.Count() == 1);
  CHECK(stored() == 1);

  modules.storages.ClearReadWriteStoragesBySqlQuery();
  CHECK(modules.Tables().empty());
  CHECK(seasons.Count() == 1);
}

TEST_CASE("one pass runs at a time, and whoever waits hears of its end") {
  TestHome home;
  Modules modules;
  CancellationSource source;
  auto ready = modules.storages.WaitUntilStorageInitComplete({});
  auto cancelled = modules.storages.WaitUntilStorageInitComplete(source.Token());
  source.Cancel();
  CHECK(cancelled.IsFailed());

  auto first = modules.startup.InitReadStorages();
  CHECK(modules.startup.InitReadStorages().IsDone());
  CHECK_FALSE(first.IsDone());
  Finish(first);
  CHECK_FALSE(ready.IsOver());
  Finish(modules.startup.InitReadWriteStorages());
  CHECK(ready.IsDone());
  CHECK(modules.storages.WaitUntilStorageInitComplete({}).IsDone());

  // The storages of a pass are there for good.
  CHECK_THROWS_WITH(Finish(modules.startup.InitReadWriteStorages()),
                    "Storage: DataManagement::HeterogeneousUserStorage already instanced");
  CHECK(modules.startup.InitReadStorages().IsDone());
}

TEST_CASE("a table's document may be missing, empty or wrong") {
  struct Case {
    const char *text, *log;
    int rows;
  };
  for (auto& [text, log, rows] :
       {Case{"", "table OtherTable data not deserialized", 0},
        {"null", "table OtherTable data not deserialized", 0},
        {"{}", "table OtherTable deserialized, but data is empty", 0},
        {R"({"Items":[]})", "table OtherTable deserialized, but data is empty", 0},
        {R"({"Items":[{"id":)", "table OtherTable loading data error", 0},
        {R"({"Items":[{"id":1},{"id":1}]})", "table OtherTable loading data error", 1},
        {R"({"Items":[{"id":1},null,{"id":2}]})", "", 2}}) {
    CAPTURE(text);
    TestHome home;
    GiveDocument(home, "OtherTable", text);
    Modules modules;
    modules.container.Get<StoragesConfig>().SetForTest(true);
    Finish(modules.startup.InitReadStorages());
    CHECK(modules.storages.Get<TestTable>()->Count() == rows);
    CHECK(home.Logged(log));
    CHECK(home.Logged("OtherTable") == (log[0] != 0));
    CHECK(home.Logged("[JsonReadDataProvider] table file BattlePassForTest not loaded from addressable"));
  }
}
