#include "game/chests/ChestStorage.h"

#include "game/player/FeaturesDisablingStorage.h"

ChestStorage& ChestStorage::Get() { return Run::Get<ChestStorage>(); }

const ChestData* ChestStorage::GetObjectByID(int id, bool replaceIfNeeded) const {
  auto* chest = GetObjectByID(id);
  bool canBeReplaced = replaceIfNeeded && chest && !chest->withMultipleItems && chest->replaceChestId != 0;
  if (!canBeReplaced || !FeaturesDisablingStorage::IsItemsXpSystemAvailable(true)) return chest;
  return GetObjectByID(chest->replaceChestId);
}
