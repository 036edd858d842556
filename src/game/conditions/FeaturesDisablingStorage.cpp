#include "game/conditions/FeaturesDisablingStorage.h"

#include "game/events/IBattlePassTools.h"
#include "game/events/EventScheduleController.h"
#include "game/player/PlayerUserStorage.h"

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
