#pragma once
#include "data/neighbours/Upward.h"

struct ShopEventUserData;
struct StaffSkinData;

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

struct MarathonRecords {
  virtual ~MarathonRecords() = default;
  virtual int GetTakeCount(int /*marathonId*/) { return 0; }  // how often that day was taken
};

struct StaffSkinRecords {
  virtual ~StaffSkinRecords() = default;
  virtual StaffSkinData* GetEquippedSkinData() { return nullptr; }
  virtual bool IsUnlocked(int /*skinId*/) { return false; }
};
