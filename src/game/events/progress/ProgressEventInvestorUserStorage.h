#pragma once
#include "engine/base/Event.h"
#include "game/base/BaseUserDataStorage.h"
#include "game/base/NotCopied.h"

// An investor of a progress event. Every change tells, and writes the record.
struct ProgressEventInvestorUserData : BaseUserData {
  static constexpr RecordNames kNames{"ProgressEventInvestorUserData", "progressEventInvestorUserStorage"};
  NotCopied<Event<int>> OnLevelChanged;
  NotCopied<Event<int>> OnCurrentProgressChanged;
  NotCopied<Event<>> OnSomethingChanged;

  int Level() const { return level; }
  void SetLevel(int value);
  int CurrentProgress() const { return currentProgress; }  // towards the next level
  void SetCurrentProgress(int value);
  int RewardAvailableTime() const { return rewardAvailableTime; }  // from then on
  void SetRewardAvailableTime(int value);

  void Fields(Archive& archive) {
    VISIT(id)
    archive("level", level, {.general = "Level"});
    archive("currentProgress", currentProgress, {.general = "CurrentProgress"});
    archive("rewardAvailableTime", rewardAvailableTime, {.general = "RewardAvailableTime"});
  }

 private:
  int level = 0;
  int currentProgress = 0;
  int rewardAvailableTime = 0;
};

class ProgressEventInvestorUserStorage : public BaseUserDataStorage<ProgressEventInvestorUserData>,
                                         Subscriber {
 public:
  static ProgressEventInvestorUserStorage& Get();

  // A new record is written with its first change.
  ProgressEventInvestorUserData* GetDataOrCreateNew(int id, bool needCreateNew) override;
  ProgressEventInvestorUserData& GetById(int id) { return *GetDataOrCreateNew(id, true); }

 protected:
  void OnCreatedNewData(ProgressEventInvestorUserData& data) override;
};
