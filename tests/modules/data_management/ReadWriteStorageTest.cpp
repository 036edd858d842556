#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

#include "TestHome.h"
#include "modules/data_management/Finish.h"
#include "modules/data_management/JsonReadWriteChangedSqliteStorage.h"

using namespace DataManagement;

namespace {

struct Pet : BaseChangeableUserData<int> {
  std::string name;
  FIELDS_AFTER(BaseChangeableUserData, name)
};

struct OpenDatabase : SqliteDataProvider {
  explicit OpenDatabase(const std::string& path) { Open(path, true); }
};

template <template <class> class Storage>
struct Pets {
  Row<Pet> Make(const std::string& name) {
    auto pet = storage.NewObject();
    pet->name = name;
    return pet;
  }
  std::string Names() const {
    std::string names;
    for (auto& [id, pet] : storage) names += pet->name + std::to_string(id) + " ";
    return names;
  }
  std::string StoredNames() {
    Storage<Pet> stored(4, "pets", provider);
    Finish(stored.Init());
    std::string names;
    for (auto& [id, pet] : stored) names += pet->name + std::to_string(id) + " ";
    return names;
  }

  TestHome home;
  OpenDatabase provider{home.folder / "user_1.bin"};
  Storage<Pet> storage{4, "pets", provider};
};
using PlainPets = Pets<JsonReadWriteSqliteStorage>;

}  // namespace

TEST_CASE("new records are numbered above all others") {
  PlainPets pets;
  CHECK(pets.storage.NewObject()->id == 1);
  CHECK(pets.storage.NewObject()->id == 2);
  CHECK(pets.storage.Count() == 0);
  for (int id : {3, 7}) {
    auto pet = std::make_shared<Pet>();
    pet->id = id;
    pets.storage.Update(pet);
  }
  Finish(pets.storage.Init());
  CHECK(pets.storage.Count() == 2);
  CHECK(pets.storage.NewObject()->id == 8);
  pets.storage.Clear();
  CHECK(pets.storage.NewObject()->id == 1);

  // A record that can't be read keeps its place in the table.
  Finish(pets.provider.Execute("UPDATE pets SET DATA = x'00' WHERE id = 7"));
  Finish(pets.storage.Init());
  CHECK(pets.storage.Count() == 1);
  CHECK(pets.storage.NewObject()->id == 8);
  CHECK_FALSE(pets.storage.IsLoadFailed());
}

TEST_CASE("updated records are written, others are not") {
  PlainPets pets;
  auto& storage = pets.storage;
  auto mika = storage.Update(pets.Make("mika")), rex = storage.Update(pets.Make("rex"));
  storage.Add(pets.Make("unsaved"));
  CHECK(pets.Names() == "mika1 rex2 unsaved3 ");
  CHECK(pets.StoredNames() == "mika1 rex2 ");

  mika->name = "minka";
  CHECK(Finish(storage.UpdateAsync(mika)) == mika);
  CHECK_FALSE(Finish(storage.UpdateAsync(nullptr)));
  storage.Remove(rex);
  CHECK(pets.StoredNames() == "minka1 rex2 ");
  CHECK(storage.RemoveWithDb(rex) == rex);
  CHECK(pets.StoredNames() == "minka1 ");

  mika->name = "forgotten";
  CHECK(Finish(storage.UpdateObjectFromDb(1))->name == "minka");
  CHECK_FALSE(Finish(storage.UpdateObjectFromDb(3)));
  CHECK(pets.Names() == "minka1 ");

  Finish(storage.Clear(true));
  CHECK(pets.StoredNames() == "minka1 ");
  Finish(storage.Clear(false));
  CHECK(pets.StoredNames().empty());
}

TEST_CASE("a cloud save carries the records and brings them back") {
  PlainPets pets;
  Json save = {{"pets", "of another time"}};
  CHECK(Finish(pets.storage.Extract(save)));
  CHECK(save.dump() == R"({"pets":{"Items":[]}})");
  pets.storage.Update(pets.Make("mika"));
  Finish(pets.storage.Extract(save));
  CHECK(save.dump() == R"({"pets":{"Items":[{"id":1,"name":"mika"}]}})");

  pets.storage.Update(pets.Make("rex"));
  save["pets"]["Items"].push_back(nullptr);
  Finish(pets.storage.Init(save));
  CHECK(pets.Names() == "mika1 ");
  CHECK(pets.StoredNames() == "mika1 ");
  Finish(pets.storage.Init(Json::object()));
  CHECK(pets.storage.Count() == 0);
  CHECK(pets.StoredNames().empty());
}

TEST_CASE("a cloud save that can't be read leaves the records, and they don't replace it") {
  PlainPets pets;
  pets.storage.Update(pets.Make("mika"));
  Finish(pets.storage.Init(Json::parse(R"({"pets":{"Items":[{"id":5,"name":"rex"},{"id":"six"}]}})")));
  CHECK(pets.home.Logged("Restore external data error! table: pets"));
  CHECK(pets.home.Logged("[JsonReadWriteSqliteStorage] table pets loading external data error"));
  CHECK(pets.Names() == "mika1 ");
  CHECK(pets.StoredNames() == "mika1 ");
  Json save;
  CHECK_FALSE(Finish(pets.storage.Extract(save)));
}

TEST_CASE("a table that can't be read is left alone and holds the cloud save back") {
  PlainPets pets;
  Finish(pets.storage.UpdateAsync(pets.Make("mika")));
  Finish(pets.provider.Execute("ALTER TABLE pets RENAME TO away"));
  Finish(pets.storage.Init());
  Finish(pets.provider.Execute("ALTER TABLE away RENAME TO pets"));
  CHECK(pets.home.Logged("[JsonReadWriteSqliteStorage] table pets loading data error"));
  CHECK(pets.storage.IsLoadFailed());
  auto rex = pets.storage.Update(pets.Make("rex"));
  CHECK(pets.Names() == "rex1 ");
  Json save;
  CHECK_FALSE(Finish(pets.storage.Extract(save)));
  pets.storage.RemoveWithDb(rex);
  CHECK(pets.StoredNames() == "mika1 ");
}

TEST_CASE("a storage can write its changes together") {
  Pets<JsonReadWriteChangedSqliteStorage> pets;
  auto& storage = pets.storage;
  auto mika = storage.Update(pets.Make("mika")), rex = storage.Update(pets.Make("rex"));
  CHECK(pets.StoredNames().empty());
  Finish(storage.SaveChanges());
  CHECK(pets.StoredNames() == "mika1 rex2 ");
  CHECK_FALSE(mika->IsChanged);

  mika->name = "minka";
  storage.Update(mika);
  storage.Remove(rex);
  CHECK_THROWS(storage.RemoveWithDb(mika));
  Json save;
  auto extracted = storage.Extract(save);
  CHECK(save["pets"]["Items"].size() == 1);
  storage.Update(pets.Make("tom"));  // while the others are written
  CHECK(Finish(extracted));
  CHECK(pets.StoredNames() == "minka1 ");
  Finish(storage.SaveChanges());
  CHECK(pets.StoredNames() == "minka1 tom3 ");
}
