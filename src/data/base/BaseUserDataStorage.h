// The player's records of one type, written through to the database whenever they are updated. Each storage's
// class names its operations and is reached through its static Get, like the game tables (BaseDataStorage).
//
// A new type also gets a line in StoragesMap.cpp (its table), AllPlayerRecords.h (it is loaded) and
// SavesData.cpp (the backend keeps it).
#pragma once
#include "data/base/AnyStorage.h"
#include "data/base/Items.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "storage/DBHelper.h"

// One whole record table in transit, as the cloud save carries it.
template <class T>
struct BaseSerializableData {
  std::vector<T> baseUserData;
  FIELDS(baseUserData)
};

// Who changes a record comes by here and compiles nothing of its JSON.
class AnyUserDataStorage : public AnyStorage {
 protected:
  bool Store(const BaseUserData& record) { return WriteRow(record); }

 private:
  virtual bool WriteRow(const BaseUserData& record) = 0;
};

template <class T>
class BaseUserDataStorage : public AnyUserDataStorage {
 public:
  bool IsInited() const { return _inited; }
  // True when the table could not be read: then what is here must not replace what is stored, neither there
  // nor elsewhere.
  bool IsLoadFailed() const { return isLoadFailed; }

  void InitItems() override {
    DBHelper::CreateTableIfNotExists<T>();
    std::vector<T> loaded, plain;
    isLoadFailed = !DBHelper::LoadAllObjects<T>([&](SqliteStatement& row) {
      std::string text = row.Text(DBHelper::dataField);
      if (!TryRead(text, loaded, plain)) {
        Log::Error("A row of {} cannot be read and is left as it is", path());
      }
    });
    for (auto& record : plain) UpdateItem(record);  // enciphers it
    for (auto& record : loaded) Enter(std::move(record));
    _inited = true;
  }

  // Answers whether the record is stored.
  virtual bool UpdateItem(T& userData) {
    if (&userData == &blank) return false;
    if (_inited && !items.Find(userData.id)) items.AddOrBringBack(userData);
    return !isLoadFailed && Store(userData);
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
    if (!data) return isWritten;
    for (auto record : data->baseUserData) isWritten = isWritten && UpdateItem(record);
    return isWritten;
  }

  // The record with that id; when it is missing a new one, or none if none is wanted.
  virtual T* GetDataOrCreateNew(int id, bool needCreateNew) = 0;
  const Items<T>& All() const { return items; }

 protected:
  virtual const std::string& path() const { return StoragesMap::GetPath<T>(); }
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
  bool _inited = false;

 private:
  bool WriteRow(const BaseUserData& record) final {
    return DBHelper::SaveObject(static_cast<const T&>(record));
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
  void Enter(T record) {
    if (auto* present = items.Find(record.id)) {
      *present = std::move(record);
      return;
    }
    auto& added = items.Add(std::move(record));
    added.OnDeserealized();
    OnCreatedNewData(added);
  }
  bool isLoadFailed = false;
};
