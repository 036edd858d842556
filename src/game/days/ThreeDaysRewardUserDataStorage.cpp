#include "game/days/ThreeDaysRewardUserDataStorage.h"

ThreeDaysRewardUserDataStorage& ThreeDaysRewardUserDataStorage::Get() {
  return Run::Get<ThreeDaysRewardUserDataStorage>();
}
