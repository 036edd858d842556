#pragma once
#include "data/neighbours/Upward.h"

struct ShopEventUserData;

// What the game tables ask of the player's records, which stand above them.
struct PlayerRecord {
  virtual ~PlayerRecord() = default;
  virtual bool IsTicketsAvailable() { return false; }
  virtual void SetRelicsAreAlternative() {}
};

struct ShopEventRecords {
  virtual ~ShopEventRecords() = default;
  // Made when missing; null until the records are loaded.
  virtual ShopEventUserData* GetShopEventRecord(int /*shopEventId*/) { return nullptr; }
};
