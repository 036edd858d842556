#pragma once
#include "engine/base/Upward.h"

struct MarathonRecords : Upward<MarathonRecords> {
  virtual int GetTakeCount(int /*marathonId*/) { return 0; }  // how often that day was taken
};
