// The glass in front of the game.
#pragma once
#include <array>

#include "engine/base/Event.h"
#include "engine/base/Run.h"

class DeviceScreen {
 public:
  static DeviceScreen& Get() { return Run::Get<DeviceScreen>(); }

  void KeepAwake(bool isAwake);  // it doesn't go dark while nobody touches it, unless the game is minimised

  // What a camera hole or round corners take away at each edge, in pixels: left, top, right, bottom.
  std::array<float, 4> covered{};

 private:
  Subscription pauseSubscription;
};
