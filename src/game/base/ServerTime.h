// The clock by which the game counts: the backend's. Between its answers it goes on by a clock that the
// player can't turn. Whole seconds since 1970.
#pragma once
#include <cstdint>

#include "engine/base/Event.h"

namespace Utility {

void SetTimeDiffServer(int timeDiff);  // server clock minus device clock
void ResetTimeDiffServer();            // until the next answer the time only goes on
bool IsSetTimeDiffServer();
bool IsSetTimeDiffServerAndNotOffline();
Event<>& OnTimeDiffServerSet();  // each time an offset is stored: so also when the player has come back

int CheatTime();

int GetUnixTime();        // corrected; the device's own time until the first offset is known
int GetClientUnixTime();  // as the run found it on the device; after 2038 it begins anew, which is corrected
// The hours of the device's time zone on top.
int64_t GetUnixDateTimeWithRegion(int seconds = 0);

int GetDailyUpdateTime(int unixTime);     // seconds until the UTC midnight that ends that time's day
bool NeedUpdateDailyTimer(int unixTime);  // that midnight has passed, by the server's clock
int GetStartOfNextDay();

}  // namespace Utility
