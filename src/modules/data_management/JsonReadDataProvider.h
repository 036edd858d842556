#pragma once
#include "engine/base/Log.h"
#include "engine/tasks/Task.h"
#include "modules/data_management/Index.h"
#include "storage/JsonHelper.h"

namespace DataManagement {

// Reads the document with that address. False: there is none, or nothing in it. Throws where it does not fit.
Task<bool> ReadTable(std::string tableName, std::function<void(Archive&)> fields);

// Finds the document of a table, an object whose "Items" are the rows, by the table's name.
template <class TData>
class JsonReadDataProvider {
 public:
  explicit JsonReadDataProvider(std::string tableName) : tableName(std::move(tableName)) {}

  Task<> Init(std::function<void(const Row<TData>&)> action) {
    try {
      JsonListSerializeWrapper<std::vector<Row<TData>>> table;
      bool isRead = co_await ReadTable(tableName, FieldsOf(table));
      if (!isRead) co_return;
      if (table.Items.empty()) {
        Log::Error("[JsonReadDataProvider] table {} deserialized, but data is empty", tableName);
      }
      for (auto& row : table.Items) action(row);
    } catch (const std::exception& error) {
      Log::Error("[JsonReadDataProvider] table {} loading data error", tableName);
      Log::Error("{}", error.what());
    }
  }

 private:
  std::string tableName;
};

}  // namespace DataManagement
