#include "data/tables/LevelProgressAwardsStorage.h"

LevelProgressAwardsStorage& LevelProgressAwardsStorage::Get() {
  return Run::Get<LevelProgressAwardsStorage>();
}
