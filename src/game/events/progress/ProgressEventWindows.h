#pragma once
#include "engine/base/Log.h"
#include "engine/base/Upward.h"

struct ProgressEventWindows : Upward<ProgressEventWindows> {
  // As information it only describes him, hired or not.
  virtual void ShowManager(int /*id*/, bool /*isInfo*/) { Log::Warning("Nobody shows a manager"); }
};
