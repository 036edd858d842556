// The clock by which the game counts: the device's clock, corrected by what the backend said. Whole seconds
// since 1970.
#pragma once
#include <cstdint>

#include "engine/base/Event.h"

namespace Utility {

void SetTimeDiffServer(int timeDiff);  // server clock minus device clock
void ResetTimeDiffServer();
bool IsSetTimeDiffServer();
bool IsSetTimeDiffServerAndNotOffline();
Event<>& OnTimeDiffServerSet();  // each time an offset is stored

int CheatTime();

int GetUnixTime();        // corrected; the device's own time while no offset is known
int GetClientUnixTime();  // the device's own; after 2038 it begins anew, and the server's clock corrects it
// The hours of the device's time zone on top.
int64_t GetUnixDateTimeWithRegion(int seconds = 0);

int GetDailyUpdateTime(int unixTime);     // seconds until the UTC midnight that ends that time's day
bool NeedUpdateDailyTimer(int unixTime);  // that midnight has passed, by the server's clock
int GetStartOfNextDay();

}  // namespace Utility
