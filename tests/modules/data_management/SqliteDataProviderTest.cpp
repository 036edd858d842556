#include <doctest/doctest.h>

#include "TestHome.h"
#include "modules/data_management/Finish.h"
#include "modules/data_management/SqliteDataProvider.h"

using DataManagement::SqliteDataProvider;

namespace {

struct Opened {
  explicit Opened(bool isAsync) : path(home.folder / "some.bin") { provider.Open(path, isAsync); }
  // Runs a call with an action and answers what the action got; none: it was not called within some frames.
  template <class T>
  std::optional<T> Told(std::function<void(std::function<void(T)>)> call) {
    std::optional<T> told;
    call([&](T value) { told = value; });
    for (int i = 0; i < 200 && !told; ++i) Finish(provider.Execute("SELECT 1"));
    return told;
  }
  TestHome home;
  std::string path;
  SqliteDataProvider provider;
};

}  // namespace

TEST_CASE("statements answer by a task and by an action") {
  for (bool isAsync : {false, true}) {
    CAPTURE(isAsync);
    Opened opened(isAsync);
    auto& provider = opened.provider;
    provider.Execute("CREATE TABLE Dishes (id INTEGER PRIMARY KEY, name TEXT, picture BLOB)", {});
    CHECK(Finish(provider.GetMaxId("Dishes")) == 0);
    std::string insert = "INSERT INTO Dishes VALUES (?, ?, ?)";
    std::vector<uint8_t> picture{0, 1, 255};
    CHECK(Finish(provider.ExecuteParams(insert, {7, "soup", picture})) == 1);
    CHECK(opened.Told<int>(
              [&](auto action) { provider.ExecuteParams(insert, action, {3, "cake", picture}); }) == 1);
    CHECK(opened.Told<int>([&](auto action) { provider.GetMaxId("Dishes", action); }) == 7);

    std::string names = "SELECT name FROM Dishes ORDER BY id",
                pictures = "SELECT picture FROM Dishes WHERE id = ";
    std::vector<std::string> both{"cake", "soup"};
    CHECK(Finish(provider.QueryScalars<std::string>(names)) == both);
    CHECK(opened.Told<std::vector<std::string>>(
              [&](auto action) { provider.QueryScalars<std::string>(names, action); }) == both);
    CHECK(Finish(provider.ExecuteScalar<std::vector<uint8_t>>(pictures + "3")) == picture);
    CHECK(Finish(provider.ExecuteScalar<std::vector<uint8_t>>(pictures + "4")).empty());
    CHECK(opened.Told<int>([&](auto action) { provider.ExecuteScalar<int>("SELECT NULL", action); }) == 0);
    CHECK(Finish(provider.Execute("DELETE FROM Dishes")) == 2);
  }
}

TEST_CASE("the asynchronous connection works elsewhere, in order, and answers here") {
  Opened opened(true);
  auto& provider = opened.provider;
  bool isWorkHere = true, isAnswerHere = false;
  provider.RunInTransaction([&](SqliteConnection&) { isWorkHere = Run::IsMainThread(); }).Forget();
  provider.Execute("CREATE TABLE Numbers (id INTEGER PRIMARY KEY)", {});
  for (int i = 1; i <= 50; ++i)
    provider.Execute("INSERT INTO Numbers VALUES (" + std::to_string(i) + ")", {});
  provider.GetMaxId("Numbers", [&](int max) { isAnswerHere = Run::IsMainThread() && max == 50; });
  CHECK_FALSE(isAnswerHere);
  Finish(provider.Execute("SELECT 1"));
  CHECK(isAnswerHere);
  CHECK_FALSE(isWorkHere);
}

TEST_CASE("what was begun is written when the connection closes") {
  Opened opened(true);
  opened.provider.Execute("CREATE TABLE Numbers (id INTEGER PRIMARY KEY)", {});
  for (int i = 1; i <= 100; ++i) {
    opened.provider.Execute("INSERT INTO Numbers VALUES (" + std::to_string(i) + ")", {});
  }
  opened.provider.Close();
  CHECK(Finish(opened.provider.GetMaxId("Numbers")) == 0);  // closed: nothing is asked
  opened.provider.Open(opened.path, false);
  CHECK(Finish(opened.provider.GetMaxId("Numbers")) == 100);
}

TEST_CASE("a transaction happens as a whole or not at all") {
  for (bool isAsync : {false, true}) {
    CAPTURE(isAsync);
    Opened opened(isAsync);
    auto fill = [](SqliteConnection& connection) {
      connection.Execute("CREATE TABLE Numbers (id INTEGER PRIMARY KEY)");
      connection.Execute("INSERT INTO Numbers VALUES (5)");
    };
    CHECK_THROWS(Finish(opened.provider.RunInTransaction([&](SqliteConnection& connection) {
      fill(connection);
      connection.Execute("INSERT INTO Numbers VALUES (5)");
    })));
    CHECK(opened.home.Logged(
        isAsync ? "[SQLiteDataProvider:RunInTransaction] Error executing transaction, async: "
                  "True, sqlResult: SQLITE_CONSTRAINT"
                : "[SQLiteDataProvider:RunInTransaction] Error executing transaction, async: "
                  "False, sqlResult: SQLITE_CONSTRAINT"));
    Finish(opened.provider.RunInTransaction(fill));
    CHECK(Finish(opened.provider.GetMaxId("Numbers")) == 5);
  }
}

TEST_CASE("a failure is told in the log and to the caller") {
  Opened opened(false);
  auto& [home, path, provider] = opened;
  CHECK_THROWS_AS(Finish(provider.Execute("DANCE")), SqliteError);
  CHECK(home.Logged(
      "[SQLiteDataProvider:Execute] Error awaitask executing query: DANCE, async: False, sqlResult: "
      "SQLITE_ERROR\n"));
  CHECK_THROWS(provider.GetMaxId("Nothing", {}));
  CHECK(home.Logged(
      "[SQLiteDataProvider:GetMaxId] Error action executing query: SELECT max(id) AS max FROM Nothing;, "
      "async: False, sqlResult: SQLITE_ERROR\n"));
  CHECK_THROWS(provider.QueryScalars<int>("DANCE", {}));
  CHECK(home.Logged("[SQLiteDataProvider:QueryScalars] Error awaitask executing query: DANCE"));
  auto refuse = [](int) { throw std::runtime_error("not this one"); };
  CHECK_THROWS_WITH(provider.ExecuteScalar<int>("SELECT 1", refuse), "not this one");
  CHECK(home.Logged(
      "[SQLiteDataProvider:ExecuteScalar] Error action executing query: SELECT 1, async: False\n"));

  provider.Open(path, true);
  CHECK(home.Logged("[SQLiteDataProvider:Open] Db already opened"));
  provider.Close();
  provider.Close();
  CHECK(home.Logged("[SQLiteDataProvider:Close] Db already closed"));
  CHECK_THROWS(Finish(provider.Execute("SELECT 1")));
  provider.Open("", true);
  CHECK(home.Logged("[SQLiteDataProvider:Open] File name for bb must be set"));
  CHECK_THROWS(provider.Open(home.folder / "no folder/some.bin", true));
  CHECK_FALSE(provider.IsOpen());
  provider.Open(path, true);
  CHECK(provider.IsOpen());
}
