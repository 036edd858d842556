#pragma once

namespace NewDayStateHelper {

void TrySendDailyEntryStat();  // reports the player's first start of each day

}  // namespace NewDayStateHelper
