#include "game/days/ThreeDaysRewardDataStorage.h"

ThreeDaysRewardDataStorage& ThreeDaysRewardDataStorage::Get() {
  return Run::Get<ThreeDaysRewardDataStorage>();
}
