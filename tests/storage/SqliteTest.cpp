#include <chrono>
#include <fstream>
#include <thread>

#include <doctest/doctest.h>

#include "FullDisk.h"
#include "TestHome.h"
#include "storage/DBHelper.h"
#include "storage/sqlite/DamagedDatabase.h"
#include "storage/sqlite/Sqlite.h"

TEST_CASE("what is committed moves into the database file while the game runs") {
  TestHome home;
  std::string path = home.folder / "some.sqlite";
  SqliteConnection connection(path);
  connection.Execute("CREATE TABLE Letters (id INTEGER PRIMARY KEY, text TEXT)");
  connection.Execute("INSERT INTO Letters VALUES (1, ?)", {std::string(5'000'000, 'x')});
  for (int i = 0; i < 3000 && std::filesystem::file_size(path) < 5'000'000; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  CHECK(std::filesystem::file_size(path) > 5'000'000);
}

TEST_CASE("a database that can't be read on a full disk is not taken for a damaged one") {
  TestHome home;
  std::string path = home.folder / "some.sqlite";
  SqliteConnection{path}.Execute("CREATE TABLE Letters (id INTEGER PRIMARY KEY)");
  {
    FullDisk disk;
    CHECK_THROWS(SqliteConnection{path});
    SetAsideIfDamaged(path);
    CHECK_FALSE(DBHelper::CanWrite());
  }
  CHECK(DBHelper::CanWrite());
  CHECK(std::filesystem::exists(path));

  std::filesystem::remove(path);
  std::filesystem::create_directory(path);  // as little to be opened as without a permission
  SetAsideIfDamaged(path);
  CHECK(std::filesystem::exists(path));
  CHECK_FALSE(CanWriteDatabase(path));
}

TEST_CASE("a database that may only be read can't be written") {
  TestHome home;
  std::string path = home.folder / "some.sqlite";
  SqliteConnection{path}.Execute("CREATE TABLE Letters (id INTEGER PRIMARY KEY)");
  CHECK(CanWriteDatabase(path));
  constexpr int kPlaceOfWriteVersion = 18;  // a later one than SQLite knows makes it read-only, for root too
  std::fstream(path, std::ios::in | std::ios::out | std::ios::binary).seekp(kPlaceOfWriteVersion).put(9);
  CHECK_FALSE(CanWriteDatabase(path));
  CHECK(SqliteConnection(path).Prepare("SELECT * FROM Letters").Step() == false);
}
