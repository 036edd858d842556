#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "modules/data_management/BaseData.h"
#include "modules/data_management/StorageCollectChangesMiddleware.h"
#include "modules/data_management/StorageData.h"

using namespace DataManagement;

namespace {

struct Dish : BaseChangeableUserData<int> {
  std::string kind;
  std::set<std::string> tastes;
  Dish(int number, std::string kind, std::set<std::string> tastes = {}) : kind(kind), tastes(tastes) {
    id = number;
  }
};
using DishRow = Row<Dish>;
DishRow Make(int id, std::string kind, std::set<std::string> tastes = {}) {
  return std::make_shared<Dish>(id, kind, tastes);
}

std::string KindOf(Dish& dish, IIndexExcludeNextAddRow& index) {
  if (dish.kind.empty()) index.SetExcludeNextAddRow(true);
  return dish.kind;
}
std::set<std::string> TastesOf(Dish& dish, IIndexExcludeNextAddRow&) { return dish.tastes; }

std::vector<int> Ids(const RowList<Dish>& list) {
  std::vector<int> ids;
  for (auto& dish : *list) ids.push_back(dish->id);
  return ids;
}

struct Menu : StorageMiddleware<int, Dish> {
  enum { OneByKind, ManyByKind, OneByTaste, ManyByTaste };
  Menu() : StorageMiddleware(8) {
    AddSingleKeyUniqueIndex<std::string>(8, KindOf);
    AddSingleKeyNotUniqueIndex<std::string>(8, KindOf);
    AddMultiKeyUniqueIndex<std::string>(8, TastesOf);
    AddMultiKeyNotUniqueIndex<std::string>(8, TastesOf);
  }
  DishRow One(const std::string& kind) { return SearchUnique(OneByKind, kind); }
  RowList<Dish> Many(const std::string& kind) { return SearchNotUnique(ManyByKind, kind); }
  using StorageMiddleware::RemoveLastIndex;
};

}  // namespace

TEST_CASE("a unique key stays with its first row and is free after any removal") {
  SingleKeyUniqueIndex<std::string, Dish> index(4, KindOf);
  auto soup = Make(1, "soup"), other = Make(2, "soup");
  index.Add(soup);
  index.Add(other);
  CHECK(index.Search("soup") == soup);
  CHECK(index.Count() == 1);
  index.Remove(other);
  CHECK_FALSE(index.Search("soup"));

  index.Add(soup);
  soup->kind = "stew";  // the index does not know yet
  index.Update(soup);
  CHECK_FALSE(index.Search("soup"));
  CHECK(index.Search("stew") == soup);
}

TEST_CASE("a list index finds rows whose key has changed") {
  SingleKeyNotUniqueIndex<std::string, Dish> index(4, KindOf);
  auto soup = Make(1, "soup"), other = Make(2, "soup");
  index.Add(soup);
  index.Add(other);
  index.Add(soup);
  auto list = index.Search("soup");
  CHECK(Ids(list) == std::vector{1, 2, 1});
  index.Remove(soup);
  CHECK(Ids(list) == std::vector{2, 1});
  other->kind = "stew";
  index.Update(other);
  CHECK(Ids(list) == std::vector{1});
  index.Remove(soup);
  CHECK(list->empty());
  CHECK(index.Count() == 2);
  CHECK_FALSE(index.Search("cake"));
}

TEST_CASE("rows that the key function keeps out do not touch the index") {
  SingleKeyUniqueIndex<std::string, Dish> index(4, KindOf);
  auto soup = Make(1, "soup"), secret = Make(2, "");
  index.Add(soup);
  index.Add(secret);
  CHECK(index.ExcludeNextAddRow());
  CHECK(index.Count() == 1);
  index.Remove(secret);
  CHECK(index.Count() == 1);
  index.Remove(soup);
  CHECK(index.Count() == 0);
}

TEST_CASE("a row stands under each of its keys") {
  MultiKeyUniqueIndex<std::string, Dish> index(4, TastesOf);
  auto lemon = Make(1, "", {"b"}), cake = Make(2, "", {"a", "b"});
  index.Add(lemon);
  index.Add(cake);
  CHECK(index.Search("a") == cake);
  CHECK(index.Search("b") == lemon);
  index.Remove(cake);
  CHECK(index.Count() == 0);  // b went too, although lemon held it

  index.Add(cake);
  cake->tastes = {"c"};
  index.Remove(cake);
  CHECK(index.Count() == 0);
}

TEST_CASE("a row stands in the lists of all its keys") {
  MultiKeyNotUniqueIndex<std::string, Dish> index(4, TastesOf);
  auto lemon = Make(1, "", {"b"}), cake = Make(2, "", {"a", "b"}), tart = Make(3, "", {"a"});
  for (auto& row : {lemon, cake, tart}) index.Add(row);
  CHECK(Ids(index.Search("a")) == std::vector{2, 3});
  CHECK(Ids(index.Search("b")) == std::vector{1, 2});
  cake->tastes = {"c"};  // nothing stands there, so nothing is searched
  index.Remove(cake);
  CHECK(Ids(index.Search("a")) == std::vector{2, 3});
  tart->tastes = {"b"};  // it is missing there, so it is searched everywhere
  index.Remove(tart);
  CHECK(Ids(index.Search("a")) == std::vector{2});
}

TEST_CASE("a storage keeps its indexes in step") {
  Menu menu;
  auto soup = menu.Add(Make(1, "soup", {"salt"})), cake = menu.Add(Make(2, "cake", {"sweet"}));
  menu.Add(Make(3, "cake"));
  CHECK_THROWS(menu.Add(Make(1, "stew")));
  CHECK(menu.Count() == 3);
  CHECK_FALSE(menu.One("stew"));
  CHECK_FALSE(menu.Add(nullptr));
  CHECK(menu.GetByKey(2) == cake);
  CHECK(Ids(menu.Many("cake")) == std::vector{2, 3});

  soup->kind = "cake";
  menu.Update(soup);
  CHECK(Ids(menu.Many("cake")) == std::vector{2, 3, 1});
  CHECK(*menu.GetKeys(false) == std::vector{1, 2, 3});  // an updated row keeps its place
  CHECK(menu.UpdateAsync(Make(4, "tea")).Result() == menu.GetByKey(4));

  menu.Remove(Make(2, "other"));  // another object with that id
  CHECK_FALSE(menu.ContainsByKey(2));
  CHECK(Ids(menu.Many("cake")) == std::vector{2, 3, 1});

  auto rows = menu.GetValues(true);
  menu.Clear();
  CHECK(menu.Count() == 0);
  for (int index : {0, 1, 2, 3}) CHECK(menu.CountInIndex(index) == 0);
  CHECK(Ids(rows) == std::vector{1, 3, 4});
  CHECK(menu.GetValues(true) == rows);
  CHECK(rows->empty());
  CHECK(menu.GetValues(false) != rows);
}

TEST_CASE("rows may be named by the storage's own lists while they change") {
  Menu menu;
  menu.Add(Make(1, "cake", {"sweet"}));
  menu.Add(Make(2, "cake", {"sour"}));
  auto first = menu.GetByKey(1);
  CHECK(menu.Remove(menu.Many("cake")->front()) == first);
  CHECK_FALSE(menu.SearchUnique(Menu::OneByTaste, std::string("sweet")));
  for (auto& [id, dish] : menu) CHECK(menu.Update(dish)->id == 2);
  CHECK(menu.Count() == 1);
}

TEST_CASE("an index answers only to its own kind and keys") {
  Menu menu;
  menu.Add(Make(1, "soup"));
  CHECK_FALSE(menu.SearchUnique(Menu::ManyByKind, std::string("soup")));
  CHECK_FALSE(menu.SearchUnique(Menu::OneByKind, 7));
  CHECK_THROWS(menu.SearchUnique(9, 7));
  CHECK_THROWS(menu.GetUniqueIndexEnumerator<int>(Menu::OneByKind));
  for (auto& [kind, dish] : menu.GetUniqueIndexEnumerator<std::string>(Menu::OneByKind)) {
    CHECK(kind == dish->kind);
  }
  for (int left = 4; left > 0; --left) CHECK(menu.RemoveLastIndex());
  CHECK_FALSE(menu.RemoveLastIndex());
}

TEST_CASE("changes are collected in the order of the last ones") {
  Run run;
  Menu menu;
  StorageCollectChangesMiddleware<int, Dish> changes(8);
  menu.SetMiddleware(&changes);
  std::string told;
  auto tell = [&](int atMost) {
    told.clear();
    changes
        .ForEachChangedObject(
            [&](DishRow dish) {
              told += std::to_string(dish->id) + " ";
              return CompletedTask(--atMost > 0);
            },
            [&](int id) {
              told += "-" + std::to_string(id) + " ";
              return CompletedTask(true);
            })
        .Forget();
    return told;
  };
  CHECK_FALSE(changes.IsChanged());
  auto soup = menu.Add(Make(1, "soup")), cake = menu.Add(Make(2, "cake"));
  menu.Update(soup);
  menu.GetByKey(2);
  menu.Remove(Make(7, "never there"));
  CHECK_THROWS(menu.Add(Make(2, "twice")));
  CHECK(tell(9) == "2 1 -7 ");
  CHECK(tell(2) == "2 1 ");

  menu.Remove(cake);
  CHECK(changes.IsChanged());
  menu.Add(Make(7, "there now"));
  CHECK(tell(9) == "1 7 -2 ");

  changes.Clear();
  CHECK_FALSE(soup->IsChanged);
  CHECK_FALSE(changes.IsChanged());
  CHECK(tell(9).empty());
}
