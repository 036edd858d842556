#pragma once
#include "engine/base/Run.h"
#include "modules/data_management/IStoragesConfig.h"
#include "services/Settings.h"

namespace DataManagement {

class StoragesConfig : public IStoragesConfig {
 public:
  bool IsForTest() const override { return isForTest; }
  void SetForTest(bool value) override { isForTest = value; }
  bool IsSqliteDataProviderAsync() const override { return true; }
  std::string FullPathToUserData() const override { return Settings::Get().home + "/user_1.bin"; }

 private:
  bool isForTest = false;
};

}  // namespace DataManagement
