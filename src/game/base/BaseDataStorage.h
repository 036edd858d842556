// A game table: its document is read once at the start, its rows are found by id. Each table's class names
// its lookups and is reached through its static Get:
//
//   class CityStorage : public BaseDataStorage<CityData> {
//    public:
//     static CityStorage& Get();
//     int GetCityByLevel(int levelId) const;
//   };
//
// Get is defined in the source file, so that only this one compiles the table's JSON:
//
//   CityStorage& CityStorage::Get() { return Run::Get<CityStorage>(); }
//
// A new table also gets its document in content/tables, whose name its row tells (storage/BaseData.h), a line
// in AllGameTables.h and one in scripts/tables/fields.json (what its rows may hold).
#pragma once
#include <stdexcept>

#include "engine/base/Run.h"
#include "game/base/AnyStorage.h"
#include "game/base/Items.h"
#include "storage/BaseData.h"
#include "storage/JsonHelper.h"

template <class T>
class BaseDataStorage : public AnyStorage {
 public:
  using RowType = T;

  bool IsInited() const { return isInited; }
  void InitItems() override {
    for (auto& row : JsonHelper::LoadFromFileListOfElementsFromResources<T>(path())) Enter(std::move(row));
    isInited = true;
    OnChanged();
  }
  // Takes the place of the row with its id, or joins the table.
  virtual void UpdateItemByRemoteConfig(const T& item) {
    if (auto* row = items.Find(item.id)) {
      *row = item;
      row->OnDeSerealized();
    } else {
      items.Add(item).OnDeSerealized();
    }
    OnChanged();
  }
  const T* GetObjectByID(int id) const { return items.Find(id); }
  T* RowToChange(int id) { return items.Find(id); }  // for the few who bend the rules while the game runs
  const Items<T>& All() const { return items; }

 protected:
  static std::string path() { return T::kNames.document; }
  virtual void OnChanged() {}  // after the table was read, and after each row from outside
  void Enter(T row) {
    if (items.Find(row.id)) {
      throw std::invalid_argument("An item with the same ID(" + std::to_string(row.id) +
                                  ") has already been added.");
    }
    items.Add(std::move(row)).OnDeSerealized();
  }
  T& ExistingRow(int id) const {
    if (auto* row = items.Find(id)) return *row;
    throw std::out_of_range(path() + " has no row " + std::to_string(id));
  }
  // For tables of which only the row with id 0 counts.
  const T& OnlyRow() const { return ExistingRow(0); }
  Items<T> items;
  bool isInited = false;
};
