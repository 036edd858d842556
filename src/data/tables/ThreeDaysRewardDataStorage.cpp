#include "data/tables/ThreeDaysRewardDataStorage.h"

ThreeDaysRewardDataStorage& ThreeDaysRewardDataStorage::Get() {
  return Run::Get<ThreeDaysRewardDataStorage>();
}
