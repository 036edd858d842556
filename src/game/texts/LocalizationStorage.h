#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"

// A text in all Languages (game/texts/Localization.h), English first.
struct LocalizationData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/Localizations", "localizationStorage"};
  std::vector<std::string> localizations;
  FIELDS(id, localizations)
};

class LocalizationStorage : public BaseDataStorage<LocalizationData> {
 public:
  static LocalizationStorage& Get();
  void InitItems() override;  // once, whoever asks first
};
