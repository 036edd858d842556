// The windows that come with a change of levels.
#pragma once
#include "engine/base/Upward.h"
#include "engine/tasks/Task.h"
#include "ui/BaseWindow.h"

struct LevelData;

struct MapWindows : Upward<MapWindows> {
  virtual void ShowAsync(bool /*nextCity*/, WindowPriority) {}
};
struct LevelEndWindows : Upward<LevelEndWindows> {
  // Either the level that is played is complete, or the player has passed one and comes to the next.
  virtual void Show(bool /*isEndOfLevel*/, const LevelData* /*passedLevelData*/, WindowPriority) {}
};
struct StudioComics : Upward<StudioComics> {
  virtual Task<> ShowAsync(WindowPriority) { return CompletedTask(); }
};
