#pragma once
#include "engine/base/Upward.h"

struct ChestsOfHud : Upward<ChestsOfHud> {
  virtual void WithholdChest(int /*chestId*/, int /*count*/) {}  // shows them once they have flown there
  virtual void AddChestAfterWithhold(int /*chestId*/, int /*count*/) {}  // they have
  virtual int GetWithholdCount(int /*chestId*/) { return 0; }
};
