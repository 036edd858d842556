#pragma once
#include <exception>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "modules/data_management/Index.h"
#include "modules/data_management/SqlQueries.h"
#include "modules/data_management/SqliteDataProvider.h"

namespace DataManagement {

// The two ways to keep a row in its table's data column.
struct JsonEncoding {
  using Value = std::string;
  static constexpr const char* kColumnType = "TEXT";

  template <class TData>
  static Value Encode(const TData& row) {
    return ToJson(row, JsonMapping::General);
  }
  template <class TData>
  static void Decode(const Value& value, TData& row) {
    ReadFromJson(value, row, JsonMapping::General);
  }
};
struct BsonEncoding {
  using Value = std::vector<uint8_t>;
  static constexpr const char* kColumnType = "BLOB";

  template <class TData>
  static Value Encode(const TData& row) {
    return ToBson(row);
  }
  template <class TData>
  static void Decode(const Value& value, TData& row) {
    ReadBson(value, FieldsOf(row));
  }
};

// One table of the modules' database: an id and one column with the whole row. Whoever made the provider
// calls CreateTable once and may call all else at once: it waits for the table.
template <class TIndexKey, class TData, class Encoding>
class SqliteTableDataProvider {
  using Value = typename Encoding::Value;

 public:
  using RowAction = std::function<void(const Row<TData>&)>;

  SqliteTableDataProvider(std::string tableName, std::string fieldName,
                          SqliteDataProvider& sqliteDataProvider)
      : tableName(std::move(tableName)), fieldName(std::move(fieldName)), sqlite(sqliteDataProvider) {}

  // False: there is a row that can't be read.
  static bool IsReadable(SqliteConnection& connection, const std::string& tableName,
                         const std::string& fieldName) {
    auto rows = connection.Prepare(Compose(SqlQueries::SqlSelectAllObject, {fieldName, tableName}));
    while (rows.Step()) {
      try {
        Decode(rows.template First<Value>());
      } catch (const std::exception&) {
        return false;
      }
    }
    return true;
  }

  // These two don't wait for the table.
  Task<int> GetMaxId() { return sqlite.GetMaxId(tableName); }
  void GetMaxId(std::function<void(int)> action) { sqlite.GetMaxId(tableName, std::move(action)); }

  Task<> CreateTable() {
    creation.emplace();
    return Create(
        sqlite.Execute(Compose(SqlQueries::SqlCreateTable, {tableName, fieldName, Encoding::kColumnType})),
        *creation);
  }
  Task<> DeleteTable() {  // its rows
    co_await Created();
    co_await sqlite.Execute(Compose(SqlQueries::SqlDeleteTable, {tableName}));
  }
  Task<> DropTable() {
    co_await Created();
    co_await sqlite.Execute(Compose(SqlQueries::SqlDropTable, {tableName}));
  }

  // A row that can't be read, or that the action refuses, is left as it is.
  Task<> LoadAllObjects(RowAction action) {
    co_await Created();
    auto values =
        co_await sqlite.QueryScalars<Value>(Compose(SqlQueries::SqlSelectAllObject, {fieldName, tableName}));
    for (auto& value : values) {
      try {
        action(Decode(value));
      } catch (const std::exception& error) {
        Log::Error("A row of {} can't be read and is left as it is: {}", tableName, error.what());
      }
    }
  }
  Task<Row<TData>> LoadObject(TIndexKey key) {  // null: there is none
    co_await Created();
    auto value = co_await sqlite.ExecuteScalar<Value>(SelectObject(key));
    co_return value.empty() ? nullptr : Decode(value);
  }
  // Doesn't wait for the table. Where there is no row, it fails and the action is not called.
  void LoadObject(TIndexKey key, RowAction action) {
    sqlite.ExecuteScalar<Value>(SelectObject(key),
                                [action = std::move(action)](const Value& value) { action(Decode(value)); });
  }

  Task<> SaveObject(Row<TData> item) {
    co_await Created();
    std::vector<SqliteValue> values{int64_t(item->Id()), Encoding::Encode(*item)};
    co_await sqlite.ExecuteParams(SaveQuery(), std::move(values));
  }
  Task<> RemoveObject(TIndexKey id) {
    co_await Created();
    co_await sqlite.Execute(Compose(SqlQueries::SqlRemoveObject, {tableName, std::to_string(id)}));
  }
  // Puts these in the place of all rows, or changes nothing.
  Task<> ReplaceAllObjects(std::vector<Row<TData>> items) {
    std::vector<std::vector<SqliteValue>> rows;
    for (auto& item : items) rows.push_back({int64_t(item->Id()), Encoding::Encode(*item)});
    co_await Created();
    auto empty = Compose(SqlQueries::SqlDeleteTable, {tableName});
    co_await sqlite.RunInTransaction([=, save = SaveQuery()](SqliteConnection& connection) {
      connection.Execute(empty);
      for (auto& row : rows) connection.Execute(save, row);
    });
  }

 private:
  // The provider may be gone before the table is there. Without a table the waiting ones fail by themselves.
  static Task<> Create(Task<int> execution, TaskSource<> creation) {
    std::exception_ptr failure;
    try {
      co_await execution;
    } catch (...) {
      failure = std::current_exception();
    }
    creation.TrySetResult();
    if (failure) std::rethrow_exception(failure);
  }
  Task<> Created() const { return creation ? creation->GetTask() : CompletedTask(); }
  std::string SelectObject(TIndexKey key) const {
    return Compose(SqlQueries::SqlSelectObject, {fieldName, tableName, std::to_string(key)});
  }
  std::string SaveQuery() const { return Compose(SqlQueries::SqlSaveObject, {tableName, fieldName}); }
  static Row<TData> Decode(const Value& value) {
    auto row = std::make_shared<TData>();
    Encoding::Decode(value, *row);
    return row;
  }

  std::string tableName, fieldName;
  SqliteDataProvider& sqlite;
  std::optional<TaskSource<>> creation;
};

template <class TIndexKey, class TData>
using JsonSqliteTableDataProvider = SqliteTableDataProvider<TIndexKey, TData, JsonEncoding>;
template <class TIndexKey, class TData>
using BsonSqliteTableDataProvider = SqliteTableDataProvider<TIndexKey, TData, BsonEncoding>;

}  // namespace DataManagement
