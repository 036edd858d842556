#include "rules/SkinHelper.h"

#include "data/neighbours/RunningLevel.h"
#include "data/player/StaffSkinsUserStorage.h"
#include "data/tables/FeaturesDisablingStorage.h"
#include "data/tables/StaffSkinsStorage.h"

int SkinHelper::GetSkinsBonus() {
  if (LevelIsInEventState::IsInEvent() || !FeaturesDisablingStorage::Get().SkinsAreEnabled()) return 0;
  int bonus = 0;
  for (int id : StaffSkinsUserStorage::Get().GetData().claimedSkins) {
    if (auto* skin = StaffSkinsStorage::Get().GetObjectByID(id)) bonus += skin->bonus;
  }
  return bonus;
}
