// The windows behind the HUD's own buttons.
#pragma once
#include "engine/base/Log.h"
#include "engine/base/Upward.h"

struct EquipmentUserDataElement;

struct EquipmentWindows : Upward<EquipmentWindows> {
  virtual void ShowInfo(EquipmentUserDataElement&) { Log::Error("Nobody shows what a garment does"); }
};
