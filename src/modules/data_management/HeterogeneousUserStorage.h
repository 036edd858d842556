#pragma once
#include "engine/container/Container.h"
#include "modules/data_management/JsonReadWriteSqliteStorage.h"

namespace DataManagement {

struct HeterogeneousUserData : BaseUserData<int> {
  std::string DataType;
  std::vector<uint8_t> Data;  // BSON

  void Fields(Archive& archive) {
    BaseUserData::Fields(archive);
    VISIT(DataType, Data)
    if (archive.isReading) ReadBson(Data, [](Archive&) {});  // a damaged object is a damaged row
  }
};

class IHeterogeneousData {
 public:
  virtual ~IHeterogeneousData() = default;
  virtual void Load() = 0;
};

// Keeps single small objects for modules that need no table of their own: a row for each type of object.
// Modules use it through a HeterogeneousUserDataWrapper.
class HeterogeneousUserStorage : public JsonReadWriteSqliteStorage<HeterogeneousUserData> {
 public:
  static constexpr int IndexByTYpe = 0;

  HeterogeneousUserStorage(int capacity, const std::string& tableName,
                           SqliteDataProvider& sqliteDataProvider);
  void Construct(All<IHeterogeneousData> allData) { heterogeneousData = std::move(allData); }
  void OnStorageInitComplete() override;

  Row<HeterogeneousUserData> GetByDataType(const std::string& typeName) const {
    return SearchUnique(IndexByTYpe, typeName);
  }
  // T::kFullName tells the type apart in the players' databases: it never changes.
  template <class T>
  T DeserializeByType() const {  // a new one if none was saved yet
    auto row = GetByDataType(T::kFullName);
    return row ? FromBson<T>(row->Data) : T();
  }
  template <class T>
  void SerializeAndSave(const T& data) {
    Save(T::kFullName, ToBson(data));
  }

 private:
  void Save(const std::string& typeName, std::vector<uint8_t> data);
  All<IHeterogeneousData> heterogeneousData;
};

}  // namespace DataManagement
