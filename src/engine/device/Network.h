// Whether the device is on any network.
#pragma once
#include <optional>

#include "engine/base/Run.h"

class Network {
 public:
  static Network& Get() { return Run::Get<Network>(); }

  bool IsReachable();  // cheap enough for every frame

  // Takes the place of what the device says: in tests, and where all hosts are on this very machine.
  std::optional<bool> assumed;

 private:
  bool wasReachable = false;
  double asksAt = 0;
};
