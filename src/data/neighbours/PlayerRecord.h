#pragma once
#include "data/neighbours/Upward.h"

// What the game tables ask of the player's record, which stands above them.
struct PlayerRecord {
  virtual ~PlayerRecord() = default;
  virtual bool IsTicketsAvailable() { return false; }
  virtual void SetRelicsAreAlternative() {}
};
