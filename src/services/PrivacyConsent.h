// Asks the player, where the law wants it, whether advertising may use personal data.
#pragma once
#include "services/Outcome.h"

class PrivacyConsent {
 public:
  static PrivacyConsent& Get();
  virtual ~PrivacyConsent() = default;

  virtual Task<Outcome<>> Update() = 0;              // learns what holds for this player: first of all
  virtual Task<Outcome<>> ShowFormIfRequired() = 0;  // ends when the player has answered
  virtual bool AllowsAdvertising() const = 0;

  // Where the law wants it, the player can change his answer at any time.
  virtual bool AreOptionsRequired() const = 0;
  virtual Task<Outcome<>> ShowOptions() = 0;  // ends when he has closed them
  virtual void Reset() = 0;                   // he hasn't been asked yet
};
