#pragma once
#include "modules/data_management/SqliteTableDataProvider.h"
#include "modules/data_management/StorageData.h"
#include "storage/JsonHelper.h"

namespace DataManagement {

// A storage's way to its table in the database and to its part of the cloud save: the member named by the
// table, an object whose "Items" are the rows.
template <class TIndexKey, class TData>
class JsonReadWriteSqliteTableDataProvider {
 public:
  using RowAction = std::function<void(const Row<TData>&)>;

  JsonReadWriteSqliteTableDataProvider(const std::string& tableName, SqliteDataProvider& sqliteDataProvider)
      : tableName(tableName), mainTable(tableName, kField, sqliteDataProvider) {
    mainTable.CreateTable().Forget();
  }

  Task<> Init(RowAction action) { return mainTable.LoadAllObjects(std::move(action)); }
  // The rows of a save take the place of the table's. If that fails, the table is left as it was.
  Task<> Init(const Json& saveData, RowAction action) {
    std::vector<Row<TData>> rows;
    try {
      rows = ReadRows(tableName, saveData);
      co_await mainTable.ReplaceAllObjects(rows);
    } catch (const std::exception& error) {
      Log::Error("[JsonReadWriteSqliteTableDataProvider] Restore external data error! table: {}", tableName);
      Log::Error("{}", error.what());
      throw;
    }
    for (auto& row : rows) action(row);
  }
  void Extract(Json& saveData, const StorageData<TIndexKey, TData>& storage) const {
    Table table{*storage.GetValues(true)};
    WriteMember(saveData, tableName, JsonMapping::General, FieldsOf(table));
  }
  // Throws where a row can't be read.
  static std::vector<Row<TData>> ReadRows(const std::string& tableName, const Json& saveData) {
    Table table;
    ReadJson(saveData, JsonMapping::General, [&](Archive& archive) {
      archive.BeginObject();
      archive(tableName.c_str(), table);
      archive.EndObject();
    });
    std::erase(table.Items, nullptr);
    return std::move(table.Items);
  }
  static bool IsReadable(SqliteConnection& connection, const std::string& tableName) {
    return BsonSqliteTableDataProvider<TIndexKey, TData>::IsReadable(connection, tableName, kField);
  }

  Task<int> GetMaxId() { return mainTable.GetMaxId(); }
  Task<> DeleteTable() { return mainTable.DeleteTable(); }
  Task<> SaveObject(Row<TData> item) { return mainTable.SaveObject(std::move(item)); }
  Task<> RemoveObject(TIndexKey key) { return mainTable.RemoveObject(key); }
  Task<Row<TData>> GetByKey(TIndexKey key) { return mainTable.LoadObject(key); }

 private:
  static constexpr const char* kField = "DATA";
  using Table = JsonListSerializeWrapper<std::vector<Row<TData>>>;
  std::string tableName;
  BsonSqliteTableDataProvider<TIndexKey, TData> mainTable;
};

}  // namespace DataManagement
