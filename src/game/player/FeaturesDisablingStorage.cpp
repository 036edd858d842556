#include "game/player/FeaturesDisablingStorage.h"

#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/season/IBattlePassTools.h"

FeaturesDisablingStorage& FeaturesDisablingStorage::Get() { return Run::Get<FeaturesDisablingStorage>(); }

void FeaturesDisablingData::OnDeSerealized() {
  if (alternativeRelics) PlayerUserStorage::Get().SetRelicsAreAlternative();
}

bool FeaturesDisablingStorage::UpgradesForAdIsEnabled() const {
  return PlayerUserStorage::Get().IsTicketsAvailable() ? !Row().upgradesForAdLogicForTicketsDisabled
                                                       : !Row().upgradesForAdLogicDisabled;
}

bool FeaturesDisablingStorage::IsItemsXpSystemAvailable(bool ignoreStoryMode) {
  return Get().Row().itemsXpSystemEnabled &&
         (ignoreStoryMode || !EventScheduleController::Get().IsStoryMod());
}

bool FeaturesDisablingStorage::IsBattlePassEnabled() const {
  return IBattlePassTools::Get().AnyBattlePassWasActive() || Row().battlePassEnabled;
}
