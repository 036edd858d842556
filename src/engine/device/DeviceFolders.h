// Where the game finds and keeps files. The application hands its home folder in before anything else;
// without one, as in most tests, nothing outlives the run.
#pragma once
#include <string>

#include "engine/base/Run.h"

struct DeviceFolders {
  static DeviceFolders& Get() { return Run::Get<DeviceFolders>(); }

  std::string persistent;
  std::string cache;    // its content may vanish between two starts
  std::string content;  // what came with the game; empty: `content` beside the program's own folder

  void SetHome(const std::string& home) {
    persistent = home;
    cache = home + "/cache";
  }
  // Of a file in the persistent folder; empty without a home.
  std::string PathOf(const std::string& name) const {
    return persistent.empty() ? "" : persistent + "/" + name;
  }
};
