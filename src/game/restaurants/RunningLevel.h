#pragma once
#include "engine/base/Upward.h"

struct LevelData;

// What the tables and records ask of the level that is loaded.
struct RunningLevel : Upward<RunningLevel> {
  virtual const LevelData* Data() { return nullptr; }
  virtual int Id() { return 0; }
};

// The level controller sets it when it switches between the main game and an event level.
struct LevelIsInEventState {
  static bool IsInEvent() { return Run::Get<LevelIsInEventState>().isInEvent; }
  static void Set(bool value) { Run::Get<LevelIsInEventState>().isInEvent = value; }
  bool isInEvent = false;
};
