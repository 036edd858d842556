// Whether the investor waits at his place, on the event level or on the main one.
#pragma once

namespace InvestorHelper {

bool IsInvestorOnPlace();
void SetInvestorOnPlace(bool isOnPlace);

}  // namespace InvestorHelper
