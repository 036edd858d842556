#pragma once
#include "data/neighbours/Upward.h"

struct ShopEventUserData;
struct StaffSkinData;

// What the game tables ask of the player's records, which stand above them.
struct PlayerRecord : Upward<PlayerRecord> {
  virtual bool IsTicketsAvailable() { return false; }
  virtual void SetRelicsAreAlternative() {}
  // The event level in which the player was last seen, if that was between these times; otherwise 0.
  virtual int EventLevelPlayedBetween(int /*start*/, int /*end*/) { return 0; }
};

struct ShopEventRecords : Upward<ShopEventRecords> {
  // Made when missing; null until the records are loaded.
  virtual ShopEventUserData* GetShopEventRecord(int /*shopEventId*/) { return nullptr; }
};

struct MarathonRecords : Upward<MarathonRecords> {
  virtual int GetTakeCount(int /*marathonId*/) { return 0; }  // how often that day was taken
};

struct StaffSkinRecords : Upward<StaffSkinRecords> {
  virtual StaffSkinData* GetEquippedSkinData() { return nullptr; }
  virtual bool IsUnlocked(int /*skinId*/) { return false; }
};
