#pragma once
#include <functional>
#include <string>

#include "engine/tasks/Task.h"

namespace DataManagement {

// The modules' database for those who read and write no rows.
struct ISqliteDataProvider {
  virtual ~ISqliteDataProvider() = default;
  virtual bool IsOpen() const = 0;
  virtual void Open(const std::string& fileName, bool isAsync) = 0;
  virtual void Close() = 0;  // does not wait
  // The highest id of a table. 0: it is empty.
  virtual Task<int> GetMaxId(const std::string& tableName) = 0;
  virtual void GetMaxId(const std::string& tableName, std::function<void(int)> action) = 0;
};

}  // namespace DataManagement
