#pragma once
#include "game/base/BaseUserDataStorage.h"

// How often an offer came up by itself.
struct ShopOfferUserData : BaseUserData {
  static constexpr RecordNames kNames{"ShopOfferUserData", "shopOfferUserStorage"};
  int lastWatchTime = 0;
  int countOfWatchToday = 0;
  FIELDS(id, lastWatchTime, countOfWatchToday)

  void Clear() { lastWatchTime = countOfWatchToday = 0; }
};

class ShopOfferUserStorage : public BaseUserDataStorage<ShopOfferUserData> {
 public:
  static ShopOfferUserStorage& Get();

  ShopOfferUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
};
