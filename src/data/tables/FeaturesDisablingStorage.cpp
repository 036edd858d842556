#include "data/tables/FeaturesDisablingStorage.h"

#include "data/neighbours/EventSchedule.h"
#include "data/neighbours/PlayerRecord.h"
#include "data/neighbours/Screen.h"

FeaturesDisablingStorage& FeaturesDisablingStorage::Get() { return Run::Get<FeaturesDisablingStorage>(); }

void FeaturesDisablingData::OnDeSerealized() {
  if (alternativeRelics) Upward<PlayerRecord>::Get().SetRelicsAreAlternative();
}

bool FeaturesDisablingStorage::UpgradesForAdIsEnabled() const {
  return Upward<PlayerRecord>::Get().IsTicketsAvailable() ? !Row().upgradesForAdLogicForTicketsDisabled
                                                          : !Row().upgradesForAdLogicDisabled;
}

bool FeaturesDisablingStorage::IsItemsXpSystemAvailable(bool ignoreStoryMode) {
  return Get().Row().itemsXpSystemEnabled && (ignoreStoryMode || !Upward<EventSchedule>::Get().IsStoryMod());
}

bool FeaturesDisablingStorage::IsBattlePassEnabled() const {
  return Upward<Screen>::Get().AnyBattlePassWasActive() || Row().battlePassEnabled;
}
