#pragma once
#include "engine/base/Event.h"
#include "engine/base/Upward.h"

// What the modules ask of the application controller, which stands above them.
struct FollowedApplication : Upward<FollowedApplication> {
  // Tells whether the player is there. Null until the controller has taken up its work.
  virtual Event<bool>* ResumeEvent() { return nullptr; }
};
