#pragma once
#include "engine/base/Upward.h"

struct StaffSkinData;

struct StaffSkinRecords : Upward<StaffSkinRecords> {
  virtual StaffSkinData* GetEquippedSkinData() { return nullptr; }
  virtual bool IsUnlocked(int /*skinId*/) { return false; }
};
