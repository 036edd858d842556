#include "game/skins/SkinHelper.h"

#include "game/player/FeaturesDisablingStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"

int SkinHelper::GetSkinsBonus() {
  if (LevelIsInEventState::IsInEvent() || !FeaturesDisablingStorage::Get().SkinsAreEnabled()) return 0;
  int bonus = 0;
  for (int id : StaffSkinsUserStorage::Get().GetData().claimedSkins) {
    if (auto* skin = StaffSkinsStorage::Get().GetObjectByID(id)) bonus += skin->bonus;
  }
  return bonus;
}
