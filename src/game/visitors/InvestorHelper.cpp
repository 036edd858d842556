#include "game/visitors/InvestorHelper.h"

#include "game/restaurants/RunningLevel.h"
#include "game/visitors/InvestorUserStorage.h"

static bool& Flag() {
  auto& record = *InvestorUserStorage::Get().GetDataOrCreateNew(0, true);
  return LevelIsInEventState::IsInEvent() ? record.isInEventLevel : record.isInMainLevel;
}

bool InvestorHelper::IsInvestorOnPlace() { return Flag(); }
void InvestorHelper::SetInvestorOnPlace(bool isOnPlace) { Flag() = isOnPlace; }
