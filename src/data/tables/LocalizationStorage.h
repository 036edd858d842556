#pragma once
#include <string>
#include <vector>

#include "data/base/BaseDataStorage.h"

// A text in all Languages (data/tables/Localization.h), English first.
struct LocalizationData : BaseData {
  std::vector<std::string> localizations;
  FIELDS(id, localizations)
};

class LocalizationStorage : public BaseDataStorage<LocalizationData> {
 public:
  static LocalizationStorage& Get();
};
