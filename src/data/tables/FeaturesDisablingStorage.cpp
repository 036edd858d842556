#include "data/tables/FeaturesDisablingStorage.h"

#include "data/neighbours/Features.h"
#include "data/neighbours/PlayerRecord.h"
#include "data/tables/EventScheduleController.h"

FeaturesDisablingStorage& FeaturesDisablingStorage::Get() { return Run::Get<FeaturesDisablingStorage>(); }

void FeaturesDisablingData::OnDeSerealized() {
  if (alternativeRelics) PlayerRecord::Get().SetRelicsAreAlternative();
}

bool FeaturesDisablingStorage::UpgradesForAdIsEnabled() const {
  return PlayerRecord::Get().IsTicketsAvailable() ? !Row().upgradesForAdLogicForTicketsDisabled
                                                  : !Row().upgradesForAdLogicDisabled;
}

bool FeaturesDisablingStorage::IsItemsXpSystemAvailable(bool ignoreStoryMode) {
  return Get().Row().itemsXpSystemEnabled && (ignoreStoryMode || !EventScheduleController::Get().IsStoryMod());
}

bool FeaturesDisablingStorage::IsBattlePassEnabled() const {
  return BattlePassSeasons::Get().AnyBattlePassWasActive() || Row().battlePassEnabled;
}
