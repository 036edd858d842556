#pragma once
#include "engine/base/Upward.h"

struct ShopEventUserData;

struct ShopEventRecords : Upward<ShopEventRecords> {
  // Made when missing; null until the records are loaded.
  virtual ShopEventUserData* GetShopEventRecord(int /*shopEventId*/) { return nullptr; }
};
