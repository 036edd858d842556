// The windows behind the HUD's own buttons.
#pragma once
#include "data/neighbours/Upward.h"
#include "engine/base/Log.h"

struct QuestWindows : Upward<QuestWindows> {
  virtual void Show() { Log::Error("Nobody shows the quests"); }
};
struct CheatWindows : Upward<CheatWindows> {
  virtual void Show() { Log::Error("Nobody shows what developers use"); }
};
