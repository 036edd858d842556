#include "game/events/progress/ProgressEventStorage.h"

ProgressEventStorage& ProgressEventStorage::Get() { return Run::Get<ProgressEventStorage>(); }

Rewards ProgressEventStorage::GetRewardsByIdAndStage(int id, int stage) const {
  std::vector<Rewards> finished;
  for (int i = 0; i < stage; ++i) finished.push_back(ExistingRow(id).stages.at(size_t(i)).rewards);
  return Rewards::StackList(finished);
}
