#include "rules/InvestorHelper.h"

#include "data/neighbours/RunningLevel.h"
#include "data/player/InvestorUserStorage.h"

static bool& Flag() {
  auto& record = *InvestorUserStorage::Get().GetDataOrCreateNew(0, true);
  return LevelIsInEventState::IsInEvent() ? record.isInEventLevel : record.isInMainLevel;
}

bool InvestorHelper::IsInvestorOnPlace() { return Flag(); }
void InvestorHelper::SetInvestorOnPlace(bool isOnPlace) { Flag() = isOnPlace; }
