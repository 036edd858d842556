// The windows that a progress event's level and its bubbles open at a tap.
#pragma once
#include "engine/base/Log.h"
#include "engine/base/Upward.h"

struct ProgressEventWindows : Upward<ProgressEventWindows> {
  virtual void ShowManager(int /*managerId*/) { Log::Warning("Nobody shows what a manager can do"); }
  virtual void ShowStages() { Log::Warning("Nobody shows the event's stages"); }
  virtual void ShowInvestor() { Log::Warning("Nobody shows what the event's investor gives"); }
};
