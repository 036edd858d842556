#include "game/restaurants/LevelProgressAwardsStorage.h"

LevelProgressAwardsStorage& LevelProgressAwardsStorage::Get() {
  return Run::Get<LevelProgressAwardsStorage>();
}
