#pragma once
#include <vector>

#include "game/base/BaseDataStorage.h"

struct ProgressEventLeaderBoardIntervalConfig {
  int placeFrom = 0;
  int placeTo = 0;
  int rewardWindowLocalizationId = 0;
  FIELDS(placeFrom, placeTo, rewardWindowLocalizationId)
};

struct ProgressEventLeaderBoardConfig : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ProgressEventLeaderBoardConfig"};
  std::vector<ProgressEventLeaderBoardIntervalConfig> intervals;
  FIELDS(id, intervals)
};

class ProgressEventLeaderBoardStorage : public BaseDataStorage<ProgressEventLeaderBoardConfig> {
 public:
  static ProgressEventLeaderBoardStorage& Get();

  // Places that no interval has belong to the last one.
  const ProgressEventLeaderBoardIntervalConfig& GetIntervalByIdAndPlace(int id, int place) const;
};
