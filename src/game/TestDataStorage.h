#pragma once
#include <string>

#include "game/base/BaseDataStorage.h"

// A table to try things with; it has no document.
struct TestData : BaseData {
  static constexpr TableNames kNames{};
  std::string value1;
  std::string value2;
  FIELDS(id, value1, value2)

  std::string ToString() const {
    return "ID = " + std::to_string(id) + ", Value2 = " + value1 + ", Value3 = " + value2;
  }
};

class TestDataStorage : public BaseDataStorage<TestData> {
 public:
  static TestDataStorage& Get();
};
