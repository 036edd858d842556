#pragma once
#include "engine/base/Log.h"
#include "engine/base/Upward.h"
#include "engine/tasks/Task.h"

struct ComicsWindows : Upward<ComicsWindows> {
  virtual void ShowComicsWindow(int comicsId) { Log::Error("Nobody shows comic {}", comicsId); }
  virtual Task<> ShowStudioComics() { return CompletedTask(); }  // before a studio's level opens
};
