#pragma once
#include "engine/base/Run.h"
#include "services/Settings.h"

namespace DataManagement {

class StoragesConfig {
 public:
  bool IsForTest() const { return isForTest; }
  void SetForTest(bool value) { isForTest = value; }
  bool IsSqliteDataProviderAsync() const { return true; }
  std::string FullPathToUserData() const { return Run::Get<Settings>().home + "/user_1.bin"; }

 private:
  bool isForTest = false;
};

}  // namespace DataManagement
