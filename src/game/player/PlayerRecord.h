#pragma once
#include "engine/base/Upward.h"

// What the game tables ask of the player's records, which stand above them.
struct PlayerRecord : Upward<PlayerRecord> {
  virtual bool IsTicketsAvailable() { return false; }
  virtual void SetRelicsAreAlternative() {}
  // The event level in which the player was last seen, if that was between these times; otherwise 0.
  virtual int EventLevelPlayedBetween(int /*start*/, int /*end*/) { return 0; }
};
