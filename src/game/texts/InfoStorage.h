#pragma once
#include <string>

#include "game/base/BaseDataStorage.h"

// What the window behind an information button tells.
struct InfoData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/InfoData", "infoStorage"};
  std::string icon;
  int nameId = 0;
  int categoryId = 0;
  int categoryColorId = 0;
  int descriptionId = 0;
  FIELDS(id, icon, nameId, categoryId, categoryColorId, descriptionId)
};

class InfoStorage : public BaseDataStorage<InfoData> {
 public:
  static InfoStorage& Get();
};
