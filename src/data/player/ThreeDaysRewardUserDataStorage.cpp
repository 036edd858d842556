#include "data/player/ThreeDaysRewardUserDataStorage.h"

ThreeDaysRewardUserDataStorage& ThreeDaysRewardUserDataStorage::Get() {
  return Run::Get<ThreeDaysRewardUserDataStorage>();
}
