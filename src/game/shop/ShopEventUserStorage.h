#pragma once
#include "engine/base/Run.h"
#include "game/base/BaseUserDataStorage.h"

struct ShopEventUserData : BaseUserData {
  static constexpr RecordNames kNames{"ShopEventUserData", "shopEventUserStorage"};
  int lastOnlineTime = 0;  // when the player was last there during this event
  FIELDS(id, lastOnlineTime)
};

class ShopEventUserStorage : public BaseUserDataStorage<ShopEventUserData> {
 public:
  static ShopEventUserStorage& Get();

  ShopEventUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
  ShopEventUserData* GetShopEventRecord(int shopEventId) {
    return _inited ? GetDataOrCreateNew(shopEventId, true) : nullptr;
  }
};
