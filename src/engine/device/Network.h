// Whether the device is on any network.
#pragma once
#include <optional>

class Network {
 public:
  bool IsReachable();  // cheap enough for every frame

  // Takes the place of what the device says: in tests, and where all hosts are on this very machine.
  std::optional<bool> assumed;

 private:
  bool wasReachable = false;
  double asksAt = 0;
};
