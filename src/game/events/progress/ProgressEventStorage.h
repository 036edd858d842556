#pragma once
#include <cmath>
#include <vector>

#include "game/base/BaseDataStorage.h"
#include "game/player/Lesson.h"
#include "game/prizes/Rewards.h"

enum class EStageType : uint8_t { Default, Intermediate, Key };

struct ProgressEventStageConfig {
  int stage = 0;
  EStageType type = EStageType::Default;
  double maxProgress = 0;  // finishes the stage
  Rewards rewards;
  FIELDS(stage, type, maxProgress, rewards)
};

// An event of stages, with managers and an investor of its own.
struct ProgressEventConfig : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ProgressEventConfig", "progressEventData"};
  int investorId = 0;
  int tokenLocalizationId = 0;
  // How many tokens or cards one piece of hard currency is worth
  double tokenToHardCoef = 0;
  double tokenToHardAddPurchaseCoef = 0;
  double cardToHardAddPurchaseCoef = 0;
  Rewards fakeEventRewards;  // shown before the event is entered
  std::vector<ProgressEventStageConfig> stages;
  bool oneTimeTutorial = false;
  std::vector<Lesson> tutorialSteps;
  FIELDS(id, investorId, tokenLocalizationId, tokenToHardCoef, tokenToHardAddPurchaseCoef,
         cardToHardAddPurchaseCoef, fakeEventRewards, stages, oneTimeTutorial, tutorialSteps)

  // Stages count from 1.
  int StagesCount() const { return int(stages.size()); }
  double GetMaxProgress(int stage) const { return stages.at(size_t(stage - 1)).maxProgress; }
  double GemsFor(double tokens) const {
    return tokenToHardCoef > 0 ? std::ceil(tokens / tokenToHardCoef) : 0;
  }
  bool IsMaxStage(int stage) const { return stage > StagesCount(); }  // all are finished
};

class ProgressEventStorage : public BaseDataStorage<ProgressEventConfig> {
 public:
  static ProgressEventStorage& Get();

  const ProgressEventConfig* GetById(int id) const { return GetObjectByID(id); }
  // Whose level the player is in or was in last. When it has just ended, the calendar names another already.
  const ProgressEventConfig& GetPlayed() const;
  Rewards GetRewardsByIdAndStage(int id, int stage) const;  // of all stages up to that one
};
