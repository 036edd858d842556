// Pays for what the restaurant would have earned while the player was away.
#pragma once
#include <optional>

#include "engine/base/Event.h"
#include "engine/base/Run.h"

class AfkController : Subscriber {
 public:
  static constexpr int MIN_LEVEL_FOR_OPENING = 2, MIN_SECONDS_FOR_OPENING = 180;

  static AfkController& Get() { return Run::Get<AfkController>(); }

  void Initialize();  // a level is there, and the backend's time is known

  static int CalculateMaxAfkTime();  // in seconds: longer absences pay no more
  static double GetRevenue(int offlineTime);
  // The time away ends now. It is spent only with what is paid for it: saved before, a kill would lose the
  // money.
  static void SaveLastOnlineTime();

 private:
  struct Offer {
    int offlineTime = 0, maxAfkTime = 0;
    double revenue = 0;
    bool wasMade = false;
  };

  void TryExecuteAfkShowing();
  void TryOpen(int secondsAway);
  void OnCheckTimeForOpenWindow();
  void On10STick();
  void SavePlayedTime();
  int SecondsAway() const;

  bool isInLevel = false;      // not between two levels
  double lastSaved = 0;        // in game time: that doesn't go on while the game stands still
  std::optional<Offer> offer;  // waits until nothing else is before the player
};
