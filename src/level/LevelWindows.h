// What a change of levels may begin with.
#pragma once
#include "engine/base/Upward.h"
#include "engine/tasks/Task.h"
#include "ui/BaseWindow.h"

struct StudioComics : Upward<StudioComics> {
  virtual Task<> ShowAsync(WindowPriority) { return CompletedTask(); }
};
