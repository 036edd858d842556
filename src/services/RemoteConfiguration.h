// Values that the designers change without a new version of the game. They stay on the device, so the last
// ones hold until newer ones have been fetched and activated.
#pragma once
#include <map>

#include "services/Outcome.h"

class RemoteConfiguration {
 public:
  static constexpr double kUsualAge = 12 * 3600;

  static RemoteConfiguration& Get();
  virtual ~RemoteConfiguration() = default;

  // Asks for new values unless the last ones were fetched less than so many seconds ago.
  virtual Task<Outcome<>> Fetch(double oldestInSeconds = kUsualAge) = 0;
  virtual Task<> Activate() = 0;
  virtual double LastFetchTime() const = 0;  // seconds since 1970, 0: never
  virtual const std::map<std::string, std::string>& Values() const = 0;

  // By which designers choose this device for values that are still being tried out.
  virtual Task<Outcome<std::string>> InstallationToken() = 0;
};
