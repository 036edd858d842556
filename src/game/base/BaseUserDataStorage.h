// The player's records of one type, written through to the database whenever they are updated. Each storage's
// class names its operations and is reached through its static Get, like the game tables (BaseDataStorage).
//
// A new type also gets a line in AllPlayerRecords.h. Its row tells where it is kept (storage/BaseUserData.h).
#pragma once
#include <set>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "game/base/AnyStorage.h"
#include "game/base/Items.h"
#include "storage/BaseUserData.h"
#include "storage/DBHelper.h"

// One whole record table in transit, as the cloud save carries it.
template <class T>
struct BaseSerializableData {
  std::vector<T> baseUserData;
  FIELDS(baseUserData)
};

// What a storage of records does whatever their type is. Who changes a record comes by here and compiles
// nothing of its JSON.
class AnyUserDataStorage : public AnyStorage {
 public:
  bool IsInited() const { return _inited; }
  // False while a part of the table could not be read: then what is here must not replace what is stored,
  // neither there nor elsewhere.
  bool IsWhole() const { return _inited && !isLoadFailed && unreadable.empty(); }
  bool IsLoadFailed() const { return isLoadFailed; }

 protected:
  virtual std::string path() const = 0;
  // False: it is not stored, and what was there stays.
  bool Store(const BaseUserData& record);

  bool _inited = false;
  bool isLoadFailed = false;
  std::set<int> unreadable;  // the rows that are there and can't be read

 private:
  virtual bool WriteRow(const BaseUserData& record) = 0;
};

template <class T>
class BaseUserDataStorage : public AnyUserDataStorage {
 public:
  using RowType = T;

  void InitItems() override {
    std::vector<T> loaded, plain;
    Read(loaded, plain);
    for (int id : unreadable) Log::Error("Row {} of {} cannot be read and is left as it is", id, path());
    for (auto& record : plain) UpdateItem(record);  // enciphers it
    for (auto& record : loaded) Enter(std::move(record));
    _inited = true;
  }

  // Answers whether the record is stored.
  virtual bool UpdateItem(T& userData) {
    if (&userData == &blank) return false;
    if (_inited && !items.Find(userData.id)) items.AddOrBringBack(userData);
    return Store(userData);
  }
  virtual void RemoveItem(const T* userData) {
    if (userData) RemoveItem(userData->id);
  }
  virtual void RemoveItem(int id) {
    DBHelper::CreateTableIfNotExists<T>();
    if (items.Remove(id)) DBHelper::RemoveObject<T>(id);
  }
  virtual void WipeTable() { DBHelper::DropTable<T>(); }
  virtual void ClearTable() {
    for (auto& record : items) DBHelper::RemoveObject<T>(record.id);
    items.Clear();
  }

  virtual BaseSerializableData<T> GetAllData() const {
    BaseSerializableData<T> data;
    for (auto& record : items) data.baseUserData.push_back(record);
    return data;
  }
  // Puts these records in the place of all others. False: it could not go on, and the transaction around it
  // is lost.
  virtual bool SetAllData(const BaseSerializableData<T>* data) {
    DBHelper::CreateTableIfNotExists<T>();
    bool isWritten = DBHelper::DeleteTable<T>();
    ClearTable();
    isLoadFailed = false;
    unreadable.clear();
    if (!data) return isWritten;
    for (auto record : data->baseUserData) isWritten = isWritten && UpdateItem(record);
    return isWritten;
  }

  // Before anything is loaded: whether rows are there that can't be read.
  bool HasUnreadable() {
    std::vector<T> loaded, plain;
    Read(loaded, plain);
    return !unreadable.empty();
  }
  // Puts the records of a save in their place. Those that it lacks are given up. False as above.
  bool ReplaceUnreadable(const BaseSerializableData<T>& data) {
    bool isWritten = true;
    for (int id : std::exchange(unreadable, {})) {
      auto found = std::ranges::find(data.baseUserData, id, &T::id);
      if (found == data.baseUserData.end()) {
        DBHelper::RemoveObject<T>(id);
      } else {
        isWritten = isWritten && Store(*found);
      }
    }
    return isWritten;
  }

  // The record with that id; when it is missing a new one, or none if none is wanted.
  virtual T* GetDataOrCreateNew(int id, bool needCreateNew) = 0;
  Items<T>& All() { return items; }
  const Items<T>& All() const { return items; }

 protected:
  std::string path() const override { return T::kNames.table; }
  virtual void OnCreatedNewData(T&) {}  // for every record that InitItems brings in, and every new one

  // The usual forms of GetDataOrCreateNew: a new record is written with its first UpdateItem, or at once.
  T* FindOrAdd(int id, bool needCreateNew) {
    auto* record = items.Find(id);
    return record || !needCreateNew ? record : &AddNew(id);
  }
  T* FindOrAddAndSave(int id, bool needCreateNew) {
    auto* record = items.Find(id);
    if (record || !needCreateNew) return record;
    record = &AddNew(id);
    if (_inited) UpdateItem(*record);  // before, it may be stored and only not loaded yet
    return record;
  }
  // Until the table is loaded the blank record stands in.
  T* FindOrAddOnceLoaded(int id, bool needCreateNew) {
    return _inited ? FindOrAddAndSave(id, needCreateNew) : &blank;
  }
  T& AddNew(int id) {
    T record;
    record.id = id;
    return AddNew(std::move(record));
  }
  T& AddNew(T record) {
    auto& added = items.Add(std::move(record));
    OnCreatedNewData(added);
    return added;
  }

  Items<T> items;
  T blank;  // what is changed here is not kept

 private:
  bool WriteRow(const BaseUserData& record) final {
    return DBHelper::SaveObject(static_cast<const T&>(record));
  }
  void Read(std::vector<T>& loaded, std::vector<T>& plain) {
    DBHelper::CreateTableIfNotExists<T>();
    unreadable.clear();
    isLoadFailed = !DBHelper::LoadAllObjects<T>([&](SqliteStatement& row) {
      if (!TryRead(row.Text(DBHelper::dataField), loaded, plain)) unreadable.insert(int(row.Integer("id")));
    });
  }
  // Rows of very old versions are plain JSON.
  static bool TryRead(const std::string& text, std::vector<T>& loaded, std::vector<T>& plain) {
    std::string json;
    bool isPlain = false;
    try {
      json = BaseUserData::Decrypt(text);
    } catch (const std::exception&) {
      json = text;
      isPlain = true;
    }
    try {
      loaded.push_back(JsonHelper::FromJson<T>(json));
    } catch (const std::exception&) {
      return false;
    }
    if (isPlain) plain.push_back(loaded.back());
    return true;
  }
  // Somebody may have asked for the record before.
  void Enter(T record) {
    auto* present = items.Find(record.id);
    if (present) *present = std::move(record);
    auto& entered = present ? *present : items.Add(std::move(record));
    entered.OnDeserealized();
    if (!present) OnCreatedNewData(entered);
  }
};
