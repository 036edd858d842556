#pragma once
#include "engine/base/Upward.h"

// Begins with the game.
struct Tutorial : Upward<Tutorial> {
  virtual void Init() {}
  virtual void StartTutorial() {}  // the level can be played
};
