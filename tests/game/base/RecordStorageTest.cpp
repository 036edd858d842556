#include <doctest/doctest.h>

#include "FullDisk.h"
#include "TestHome.h"
#include "game/PlayerRecords.h"
#include "game/base/ServerTime.h"
#include "game/benches/BenchUserStorage.h"
#include "game/money/TokenUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicUserStorage.h"
#include "game/restaurants/LevelUserStorage.h"

namespace {

std::vector<std::string> StoredRows(const std::string& table) {
  std::vector<std::string> rows;
  DBHelper::Provider().Execute("SELECT DATA FROM " + table + " ORDER BY id", {},
                               [&](SqliteStatement& row) { rows.push_back(row.Text("DATA")); });
  return rows;
}

void Store(const std::string& table, int id, const std::string& text) {
  REQUIRE(DBHelper::SaveRow(table, {id, text}));
}

}  // namespace

TEST_CASE("records survive the end of the process") {
  TestHome home;
  auto& benches = BenchUserStorage::Get();
  benches.InitItems();
  auto& bench = *benches.GetDataOrCreateNew(11, true);
  CHECK(StoredRows("BenchData").empty());
  bench.Level = 3;
  benches.UpdateItem(bench);

  home.Restart();
  BenchUserStorage::Get().InitItems();
  REQUIRE(BenchUserStorage::Get().GetDataOrCreateNew(11, false));
  CHECK(BenchUserStorage::Get().GetDataOrCreateNew(11, false)->Level == 3);
  CHECK_FALSE(BenchUserStorage::Get().GetDataOrCreateNew(12, false));
}

TEST_CASE("plain rows are enciphered, and a bad row costs only itself") {
  TestHome home;
  DBHelper::CreateTableIfNotExists<RelicUserData>();
  Store("RelicUserData", 1, R"({"id":1,"Lvl":4})");
  Store("RelicUserData", 2, "nonsense");
  Store("RelicUserData", 3, BaseUserData::Encrypt(R"({"id":3,"Lvl":6})"));
  auto& relics = RelicUserStorage::Get();
  relics.InitItems();
  CHECK(relics.GetDataOrCreateNew(1, false)->Lvl == 4);
  CHECK(relics.GetDataOrCreateNew(3, false)->Lvl == 6);
  CHECK_FALSE(relics.IsLoadFailed());
  auto rows = StoredRows("RelicUserData");
  REQUIRE(rows.size() == 3);
  CHECK_NOTHROW(BaseUserData::Decrypt(rows[0]));
  CHECK(rows[1] == "nonsense");

  CHECK_FALSE(relics.IsWhole());
  CHECK_FALSE(relics.UpdateItem(*relics.GetDataOrCreateNew(2, true)));
  CHECK(StoredRows("RelicUserData")[1] == "nonsense");
}

TEST_CASE("a table that cannot be read is not written over") {
  TestHome home;
  auto& provider = DBHelper::Provider();
  provider.Execute("CREATE TABLE Written (id, DATA)");
  provider.Execute("CREATE VIEW RelicUserData AS SELECT 1 AS id, abs(-9223372036854775808) AS DATA");
  provider.Execute(
      "CREATE TRIGGER Write INSTEAD OF INSERT ON RelicUserData BEGIN INSERT INTO Written VALUES (new.id, "
      "new.DATA); END");
  auto& relics = RelicUserStorage::Get();
  RelicUserData relic;
  relics.UpdateItem(relic);
  CHECK(StoredRows("Written").size() == 1);
  relics.InitItems();
  CHECK(relics.IsLoadFailed());
  CHECK(relics.GetDataOrCreateNew(1, true)->Lvl == 0);
  CHECK(StoredRows("Written").size() == 1);

  provider.Execute("DROP VIEW RelicUserData");
  BaseSerializableData<RelicUserData> received{{relic}};
  relics.SetAllData(&received);
  CHECK_FALSE(relics.IsLoadFailed());
  CHECK(StoredRows("RelicUserData").size() == 1);
}

TEST_CASE("an infinite amount is not stored, and the log tells whose it is") {
  TestHome home;
  auto& levels = LevelUserStorage::Get();
  levels.InitItems();
  auto& level = *levels.GetDataOrCreateNew(3, true);
  level.myCurrency.count = 5;
  CHECK(levels.UpdateItem(level));
  level.myCurrency.count = std::numeric_limits<double>::infinity();
  CHECK_FALSE(levels.UpdateItem(level));
  CHECK(home.Logged("Record 3 of LevelUserData is not stored, what is there stays: count is inf"));
  home.Restart();
  LevelUserStorage::Get().InitItems();
  CHECK(LevelUserStorage::Get().GetDataOrCreateNew(3, false)->myCurrency.count == 5);
}

TEST_CASE("what a full disk refused is written as soon as there is room") {
  TestHome home;
  InitUserStorages();
  auto& benches = BenchUserStorage::Get();
  auto& bench = *benches.GetDataOrCreateNew(3, true);
  benches.UpdateItem(*benches.GetDataOrCreateNew(5, true));
  bench.Level = 4;
  auto Write = [&] {
    benches.UpdateItem(bench);
    benches.RemoveItem(5);
  };
  {
    FullDisk disk;
    SUBCASE("by itself") { Write(); }
    SUBCASE("together with others") { DBHelper::AllOrNothing(Write); }
  }
  RelicUserStorage::Get().GetDataOrCreateNew(1, true);
  home.Restart();
  BenchUserStorage::Get().InitItems();
  REQUIRE(BenchUserStorage::Get().GetDataOrCreateNew(3, false));
  CHECK(BenchUserStorage::Get().GetDataOrCreateNew(3, false)->Level == 4);
  CHECK(BenchUserStorage::Get().GetDataOrCreateNew(5, false) == nullptr);
}

TEST_CASE("what belongs together and fails in part") {
  TestHome home;
  InitUserStorages();
  auto& relics = RelicUserStorage::Get();
  auto write = [&](int id, int level) {
    auto& relic = *relics.GetDataOrCreateNew(id, true);
    relic.Lvl = level;
    relics.UpdateItem(relic);
  };
  auto levels = [&] {
    return std::pair(relics.GetDataOrCreateNew(1, true)->Lvl, relics.GetDataOrCreateNew(2, true)->Lvl);
  };
  write(1, 5);
  SUBCASE("by a mistake, is taken back as far as the mistake goes") {
    auto fail = [&](int id) {
      DBHelper::AllOrNothing([&] {
        DBHelper::AllOrNothing([&] { write(id, 8); });
        write(id, 9);
        throw std::runtime_error("a mistake");
      });
    };
    CHECK_THROWS(fail(1));
    CHECK(levels() == std::pair(5, 0));
    DBHelper::AllOrNothing([&] {
      write(1, 6);
      CHECK_THROWS(fail(1));
      CHECK_THROWS(fail(2));
    });
    CHECK(levels() == std::pair(6, 0));
  }
  SUBCASE("by a refused write, is stored as a whole later") {
    auto& database = DBHelper::Provider();
    DBHelper::AllOrNothing([&] {
      database.Execute(
          "CREATE TRIGGER Full BEFORE INSERT ON RelicUserData BEGIN SELECT RAISE(ABORT, 'full'); END");
      write(1, 6);  // the trigger goes with the transaction
      DBHelper::AllOrNothing([&] { write(2, 7); });
      CHECK(StoredRows("RelicUserData").size() == 1);
    });
    BenchUserStorage::Get().UpdateItem(*BenchUserStorage::Get().GetDataOrCreateNew(3, true));
    CHECK(levels() == std::pair(6, 7));
  }
  auto expected = levels();
  home.Restart();
  RelicUserStorage::Get().InitItems();
  CHECK(RelicUserStorage::Get().GetDataOrCreateNew(1, true)->Lvl == expected.first);
  CHECK(RelicUserStorage::Get().GetDataOrCreateNew(2, true)->Lvl == expected.second);
}

TEST_CASE("what follows a record's values is right when the record was asked for too early") {
  TestHome home;
  TokenUserStorage::Get().InitItems();
  TokenUserStorage::Get().AddToken(1, 7);
  home.Restart();
  auto& token = *TokenUserStorage::Get().GetDataOrCreateNew(1, true);
  TokenUserStorage::Get().InitItems();
  CHECK(token.countReactive == 7);
}

TEST_CASE("a removed record comes back itself when somebody who still has it writes it") {
  TestHome home;
  auto& relics = RelicUserStorage::Get();
  relics.InitItems();
  auto* relic = relics.GetDataOrCreateNew(4, true);
  relics.RemoveItem(relic);
  CHECK_FALSE(relics.GetDataOrCreateNew(4, false));
  relics.UpdateItem(*relic);
  CHECK(relics.GetDataOrCreateNew(4, false) == relic);
  CHECK(StoredRows("RelicUserData").size() == 1);
}

TEST_CASE("a record that is asked for too early does not take the place of the stored one") {
  TestHome home;
  DBHelper::CreateTableIfNotExists<RelicUserData>();
  Store("RelicUserData", 3, BaseUserData::Encrypt(R"({"id":3,"Lvl":6})"));
  auto& relics = RelicUserStorage::Get();
  CHECK(relics.GetDataOrCreateNew(3, true)->Lvl == 0);
  relics.InitItems();
  CHECK(relics.GetDataOrCreateNew(3, true)->Lvl == 6);
}

TEST_CASE("before it is loaded a storage only writes") {
  TestHome home;
  auto& relics = RelicUserStorage::Get();
  DBHelper::CreateTableIfNotExists<RelicUserData>();
  RelicUserData relic;
  relic.id = 5;
  relic.Lvl = 2;
  relics.UpdateItem(relic);
  CHECK(relics.GetAllData().baseUserData.empty());
  relics.InitItems();
  auto all = relics.GetAllData();
  REQUIRE(all.baseUserData.size() == 1);

  relics.SetAllData(&all);
  CHECK(StoredRows("RelicUserData").size() == 1);
  CHECK(relics.GetDataOrCreateNew(5, false)->Lvl == 2);
  relics.RemoveItem(77);
  relics.RemoveItem(5);
  CHECK(StoredRows("RelicUserData").empty());
}

TEST_CASE("a new player's record") {
  TestHome home;
  auto& storage = PlayerUserStorage::Get();
  CHECK_FALSE(storage.IsTicketsAvailable());
  storage.UpdateTickets(Currency(CurrencyType::AdTicket, 7));  // of the blank record: not kept
  storage.InitItems();
  auto& player = storage.GetPlayer();
  CHECK(player.level == 1);
  CHECK(player.cityID == 1);
  CHECK(player.lastPlayerEventId == -1);
  CHECK(player.adTickets == 0);
  CHECK(StoredRows("PlayerData").size() == 1);
  CHECK(storage.GetVersionNumber() == 265);

  double told = 0;
  auto subscription = storage.OnHardChanged.Subscribe([&](double hard) { told = hard; });
  storage.UpdateMoney(5);
  CHECK(told == 5);

  home.Restart();
  PlayerUserStorage::Get().InitItems();
  CHECK(PlayerUserStorage::Get().GetHard() == 5);
  CHECK(PlayerUserStorage::Get().GetHard().type == CurrencyType::Hard);
  CHECK(PlayerUserStorage::Get().GetPlayerMarathon().notReceivedDays == -1);
}

TEST_CASE("a record that the database refuses in the end is not taken for stored") {
  TestHome home;
  auto& provider = DBHelper::Provider();
  provider.Execute("PRAGMA foreign_keys = ON");
  provider.Execute("CREATE TABLE Known (id INTEGER PRIMARY KEY)");
  provider.Execute(
      "CREATE TABLE RelicUserData (id INTEGER PRIMARY KEY REFERENCES Known DEFERRABLE INITIALLY DEFERRED, "
      "DATA)");
  RelicUserData relic;
  relic.id = 5;
  CHECK_FALSE(DBHelper::SaveObject(relic));
  CHECK(StoredRows("RelicUserData").empty());
  provider.Execute("INSERT INTO Known VALUES (5)");
  CHECK(DBHelper::SaveObject(relic));
}

TEST_CASE("a marathon's older key is still read") {
  auto marathon = FromJson<PlayerMarathon>(std::string_view(R"({"lastWipeTime":9})"));
  CHECK(marathon.lastResetTime == 9);
}

TEST_CASE("the provider nests transactions") {
  TestHome home;
  auto& provider = DBHelper::Provider();
  provider.BeginTransaction();
  provider.BeginTransaction();
  CHECK(provider.CommitTransaction());
  CHECK(provider.IsInTransaction());
  CHECK(provider.CommitTransaction());
  CHECK_FALSE(provider.IsInTransaction());
  provider.BeginTransaction();
  provider.BeginTransaction();
  provider.RollbackTransaction();
  CHECK_FALSE(provider.IsInTransaction());
  CHECK_FALSE(home.Logged("Error"));
  CHECK_FALSE(provider.Execute("SELECT nothing"));
  CHECK(home.Logged("[SQLiteDataProvider::Execute. Error executing query]: SELECT nothing"));
}
