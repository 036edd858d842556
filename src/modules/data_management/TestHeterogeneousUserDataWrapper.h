#pragma once
#include "modules/data_management/HeterogeneousUserDataWrapper.h"

namespace DataManagement {

struct TestHeterogeneousUserData {
  static constexpr const char* kFullName =
      "Vyr.Sources.Scripts.EnvironmentModules.DataManagementModule.Data.Storages.Heterogeneous."
      "TestHeterogeneousUserData";
  int Value = 0;
  FIELDS(Value)
};

class ITestHeterogeneousUserData {
 public:
  virtual ~ITestHeterogeneousUserData() = default;
  virtual int Value() const = 0;
  virtual void SetValue(int value) = 0;
};

// The smallest example of a wrapper.
class TestHeterogeneousUserDataWrapper final : public HeterogeneousUserDataWrapper<TestHeterogeneousUserData>,
                                               public ITestHeterogeneousUserData {
 public:
  using HeterogeneousUserDataWrapper::HeterogeneousUserDataWrapper;

  int Value() const override { return Data.Value; }
  void SetValue(int value) override {
    Data.Value = value;
    Save();
  }
};

}  // namespace DataManagement
