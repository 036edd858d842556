#pragma once
#include "modules/data_management/JsonReadStorage.h"

// Names the labels of content that is loaded on some occasion.
struct GameContentManagementData : DataManagement::BaseData<int> {
  std::vector<std::string> labels;
  std::string humanReadableKey;
  FIELDS_AFTER(BaseData, labels, humanReadableKey)
};

class GameContentManagementDataStorage
    : public DataManagement::JsonReadStorage<int, GameContentManagementData> {
 public:
  static constexpr int IndexByHumanReadableKey = 0;

  GameContentManagementDataStorage(int capacity, const std::string& tableName);
  auto GetByName(const std::string& key) const { return SearchUnique(IndexByHumanReadableKey, key); }
};
