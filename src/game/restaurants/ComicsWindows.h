#pragma once
#include "engine/base/Log.h"
#include "engine/base/Upward.h"

struct ComicsWindows : Upward<ComicsWindows> {
  virtual void ShowComicsWindow(int comicsId) { Log::Error("Nobody shows comic {}", comicsId); }
};
