#include "game/events/progress/ProgressEventUserStorage.h"

ProgressEventUserStorage& ProgressEventUserStorage::Get() { return Run::Get<ProgressEventUserStorage>(); }

void ProgressEventUserData::SetStage(int value) {
  stage = value;
  SetLastAnimatedStage(value - 2);
  OnStageChanged.Raise(value);
  OnSomethingChanged.Raise();
}
void ProgressEventUserData::SetStageProgress(double value) {
  if (value > stageProgress) OnStageProgressAdded.Raise(stageProgress, value);
  stageProgress = value;
  OnStageProgressChanged.Raise(value);
  OnSomethingChanged.Raise();
}
void ProgressEventUserData::SetLastAnimatedStage(int value) {
  lastAnimatedStage = value;
  OnSomethingChanged.Raise();
}
void ProgressEventUserData::SetGoodsUnderWay(double value) {
  goodsUnderWay = value;
  OnSomethingChanged.Raise();
}

void ProgressEventUserStorage::OnCreatedNewData(ProgressEventUserData& data) {
  data.OnSomethingChanged.Subscribe(this, [this, &data] { UpdateItem(data); });
}
