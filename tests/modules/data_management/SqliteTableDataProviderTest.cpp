#include <doctest/doctest.h>

#include "TestHome.h"
#include "modules/data_management/BaseData.h"
#include "modules/data_management/Finish.h"
#include "modules/data_management/SqliteTableDataProvider.h"

using namespace DataManagement;

namespace {

struct Dish : BaseData<int> {
  std::string name;
  int64_t sold = 0;
  FIELDS_AFTER(BaseData, name, sold)
};
Row<Dish> Make(int id, std::string name) {
  auto dish = std::make_shared<Dish>();
  dish->id = id;
  dish->name = std::move(name);
  return dish;
}

template <class Table>
std::string NamesIn(Table& table) {
  std::string names;
  Finish(table.LoadAllObjects([&](const Row<Dish>& dish) { names += dish->name + " "; }));
  return names;
}

}  // namespace

TEST_CASE("a table that is given up at once is still made") {
  TestHome home;
  SqliteDataProvider provider;
  provider.Open(home.folder / "some.bin", true);
  auto given = std::make_unique<BsonSqliteTableDataProvider<int, Dish>>("Dishes", "DATA", provider);
  auto creation = given->CreateTable();
  given.reset();
  Finish(creation);
  CHECK(Finish(provider.GetMaxId("Dishes")) == 0);
}

TEST_CASE_TEMPLATE("a table keeps whole rows", Table, BsonSqliteTableDataProvider<int, Dish>,
                   JsonSqliteTableDataProvider<int, Dish>) {
  for (bool isAsync : {false, true}) {
    CAPTURE(isAsync);
    TestHome home;
    SqliteDataProvider provider;
    provider.Open(home.folder / "some.bin", isAsync);
    Table table("Dishes", "DATA", provider);

    // Nobody waits for the table or for the row, and yet each finds the one before.
    table.CreateTable().Forget();
    table.SaveObject(Make(-4, "soup")).Forget();
    auto loaded = Finish(table.LoadObject(-4));
    REQUIRE(loaded);
    CHECK(loaded->name == "soup");
    CHECK_FALSE(Finish(table.LoadObject(5)));

    Finish(table.SaveObject(Make(-4, "stew")));
    Finish(table.SaveObject(Make(5, "cake")));
    CHECK(NamesIn(table) == "stew cake ");
    CHECK(Finish(table.GetMaxId()) == 5);
    Finish(table.RemoveObject(5));
    Finish(table.RemoveObject(6));
    CHECK(NamesIn(table) == "stew ");
    Finish(table.ReplaceAllObjects({Make(1, "tea"), Make(2, "pie")}));
    CHECK(NamesIn(table) == "tea pie ");
    Finish(table.DeleteTable());
    CHECK(NamesIn(table).empty());
    Finish(table.DropTable());
    CHECK_THROWS_AS(Finish(table.SaveObject(Make(1, "tea"))), SqliteError);
  }
}

TEST_CASE("a row that can't be read costs only itself and stays stored") {
  TestHome home;
  SqliteDataProvider provider;
  provider.Open(home.folder / "some.bin", false);
  BsonSqliteTableDataProvider<int, Dish> table("Dishes", "DATA", provider);
  Finish(table.CreateTable());
  for (int i = 1; i <= 3; ++i) Finish(table.SaveObject(Make(i, std::to_string(i))));
  Finish(provider.Execute("UPDATE Dishes SET DATA = x'0102' WHERE id = 2"));
  CHECK(NamesIn(table) == "1 3 ");
  CHECK(home.Logged("A row of Dishes can't be read and is left as it is"));
  CHECK(Finish(provider.ExecuteScalar<int>("SELECT count(*) FROM Dishes")) == 3);

  CHECK_THROWS(Finish(table.LoadObject(2)));
  bool isCalled = false;
  CHECK_THROWS(table.LoadObject(9, [&](auto&) { isCalled = true; }));
  CHECK_FALSE(isCalled);
  table.LoadObject(3, [&](auto& dish) { isCalled = dish->name == "3"; });
  CHECK(isCalled);
}
