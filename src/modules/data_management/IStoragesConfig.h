#pragma once
#include <string>

namespace DataManagement {

// Where the modules' database is, and how the storages are made.
struct IStoragesConfig {
  virtual ~IStoragesConfig() = default;
  virtual bool IsForTest() const = 0;  // then storages and tables for tests are there too
  virtual bool IsSqliteDataProviderAsync() const = 0;
  virtual std::string FullPathToUserData() const = 0;
  virtual void SetForTest(bool isForTest) = 0;
};

}  // namespace DataManagement
