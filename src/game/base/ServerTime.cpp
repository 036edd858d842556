#include "game/base/ServerTime.h"

#include <algorithm>
#include <limits>

#include "engine/base/Run.h"
#include "engine/base/Time.h"

namespace Utility {

namespace {

constexpr int kDay = 86400;

struct ServerClock {
  int _timeDiffServer = 0;
  bool isSet = false;
  Event<> OnTimeDiffServerSet;
};

ServerClock& Clock() { return Run::Get<ServerClock>(); }

int DayAfter(int unixTime) { return (unixTime / kDay + 1) * kDay; }

}  // namespace

// So near its end the clock would overflow wherever a pause is added to it.
static int Plausible(int timeDiff) {
  constexpr int64_t kLatest = std::numeric_limits<int>::max() - 366LL * kDay;
  return int(std::clamp<int64_t>(int64_t(GetClientUnixTime()) + timeDiff, 0, kLatest) - GetClientUnixTime());
}

void SetTimeDiffServer(int timeDiff) {
  Clock()._timeDiffServer = Plausible(timeDiff);
  Clock().isSet = true;
  Clock().OnTimeDiffServerSet.Raise();
}
void ResetTimeDiffServer() { Clock().isSet = false; }
bool IsSetTimeDiffServer() { return Clock().isSet; }
bool IsSetTimeDiffServerAndNotOffline() { return IsSetTimeDiffServer(); }
Event<>& OnTimeDiffServerSet() { return Clock().OnTimeDiffServerSet; }

int CheatTime() { return 0; }

int GetUnixTime() { return GetClientUnixTime() + Clock()._timeDiffServer + CheatTime(); }
int GetClientUnixTime() { return int(int64_t(Time::SteadyUtc()) % std::numeric_limits<int>::max()); }
int64_t GetUnixDateTimeWithRegion(int seconds) {
  constexpr int kHour = 3600;
  return int64_t(GetUnixTime()) + Time::ZoneOffset() / kHour * kHour + seconds;
}

int GetDailyUpdateTime(int unixTime) { return DayAfter(unixTime) - GetUnixTime(); }
// While only the device's clock is known no day ends, as it may be wrong.
bool NeedUpdateDailyTimer(int unixTime) { return IsSetTimeDiffServer() && GetDailyUpdateTime(unixTime) <= 0; }
int GetStartOfNextDay() { return DayAfter(GetUnixTime()); }

}  // namespace Utility
