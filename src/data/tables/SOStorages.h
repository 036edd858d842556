#pragma once
#include "data/tables/ProgressEventViewStorages.h"
#include "data/tables/RewardViewStorage.h"
#include "engine/tasks/Task.h"

// The tables that only views read: icons and colours, no rules.
struct SOStorages {
  ProgressEventManagerViewStorage progressEventManagerViewStorage;
  ProgressEventInvestorViewStorage progressEventInvestorViewStorage;
  ProgressEventChestViewStorage progressEventChestViewStorage;
  ProgressEventStageColorStorage progressEventStageColorStorage;
  RewardViewStorage rewardViewStorage;
  FIELDS(progressEventManagerViewStorage, progressEventInvestorViewStorage, progressEventChestViewStorage,
         progressEventStageColorStorage, rewardViewStorage)

  static Task<> Init();
  static const SOStorages* Get();  // null before Init has completed
};
