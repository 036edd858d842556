// How the world outside the game behaves where a stand-in of a service has to know. Tests set it for their
// run; for ./run each value has an environment variable, which the README lists.
#pragma once
#include "engine/base/Run.h"
#include "services/Outcome.h"

struct OutsideWorld {
  static OutsideWorld& Get() { return Run::Get<OutsideWorld>(); }

  enum class Payment : uint8_t {
    Pays,
    PaysLater,  // as in a shop round the corner: the money comes a minute later
    Cancels,
    Fails  // the bank refuses
  };

  OutsideWorld();

  Payment payment;
  bool& agrees;               // to personal advertising, to a sign-in and to the system's own questions
  bool watchesToEnd;          // advertisements
  bool keepsSubscriptions;    // until then they renew themselves
  bool areServicesUp;         // else all requests fail, as they do for a player without a network
  std::string account;        // of the player with the platform's game service
  std::string configuration;  // a file with the remote values, as one JSON object

  // What every request to a service has to go through.
  Task<Outcome<>> Reach();
};
