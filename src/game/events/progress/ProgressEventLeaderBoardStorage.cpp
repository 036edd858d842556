#include "game/events/progress/ProgressEventLeaderBoardStorage.h"

ProgressEventLeaderBoardStorage& ProgressEventLeaderBoardStorage::Get() {
  return Run::Get<ProgressEventLeaderBoardStorage>();
}

const ProgressEventLeaderBoardIntervalConfig& ProgressEventLeaderBoardStorage::GetIntervalByIdAndPlace(
    int id, int place) const {
  auto& intervals = ExistingRow(id).intervals;
  for (auto& interval : intervals) {
    if (interval.placeFrom <= place && place <= interval.placeTo) return interval;
  }
  return intervals.at(intervals.size() - 1);
}
