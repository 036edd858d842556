#pragma once
#include "engine/base/Event.h"
#include "game/base/BaseUserDataStorage.h"
#include "game/base/NotCopied.h"

// The stages of a progress event. Every change tells, and writes the record.
struct ProgressEventUserData : BaseUserData {
  static constexpr RecordNames kNames{"ProgressEventUserData", "progressEventUserStorage"};
  NotCopied<Event<int>> OnStageChanged;
  NotCopied<Event<double>> OnStageProgressChanged;
  NotCopied<Event<double, double>> OnStageProgressAdded;  // before and after; the record still has the former
  NotCopied<Event<>> OnSomethingChanged;

  int Stage() const { return stage; }
  void SetStage(int value);
  double StageProgress() const { return stageProgress; }
  void SetStageProgress(double value);
  int LastAnimatedStage() const { return lastAnimatedStage; }  // up to there the player saw the way
  void SetLastAnimatedStage(int value);
  double GoodsUnderWay() const { return goodsUnderWay; }  // paid, but not in the treasure yet
  void SetGoodsUnderWay(double value);

  void Fields(Archive& archive) {
    VISIT(id)
    archive("stage", stage, {.general = "Stage"});
    archive("stageProgress", stageProgress, {.general = "StageProgress"});
    archive("lastAnimatedStage", lastAnimatedStage, {.general = "LastAnimatedStage"});
    archive("goodsUnderWay", goodsUnderWay, {.general = "GoodsUnderWay"});
  }

 private:
  int stage = 1;
  double stageProgress = 0;
  int lastAnimatedStage = 0;
  double goodsUnderWay = 0;
};

class ProgressEventUserStorage : public BaseUserDataStorage<ProgressEventUserData>, Subscriber {
 public:
  static ProgressEventUserStorage& Get();

  // There is one such record, with id 1, whatever the id. A new one is written with its first change.
  ProgressEventUserData* GetDataOrCreateNew(int, bool needCreateNew) override {
    return FindOrAdd(1, needCreateNew);
  }
  ProgressEventUserData& GetData() { return *GetDataOrCreateNew(1, true); }

 protected:
  void OnCreatedNewData(ProgressEventUserData& data) override;
};
