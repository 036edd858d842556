#pragma once
#include "data/base/BaseUserDataStorage.h"
#include "data/neighbours/PlayerRecord.h"
#include "engine/base/Run.h"

struct ShopEventUserData : BaseUserData {
  int lastOnlineTime = 0;  // when the player was last there during this event
  FIELDS(id, lastOnlineTime)
};

class ShopEventUserStorage : public BaseUserDataStorage<ShopEventUserData>, public ShopEventRecords {
 public:
  static ShopEventUserStorage& Get();

  ShopEventUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
  ShopEventUserData* GetShopEventRecord(int shopEventId) override {
    return _inited ? GetDataOrCreateNew(shopEventId, true) : nullptr;
  }
};
