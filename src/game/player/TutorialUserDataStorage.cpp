#include "game/player/TutorialUserDataStorage.h"

TutorialUserDataStorage& TutorialUserDataStorage::Get() { return Run::Get<TutorialUserDataStorage>(); }

void TutorialUserDataStorage::CompleteStep(int stepId) {
  if (_inited) Set(stepId, true);
}
void TutorialUserDataStorage::ResetStep(int stepId) {
  if (IsStepComplete(stepId)) Set(stepId, false);
}
void TutorialUserDataStorage::Set(int stepId, bool completed) {
  auto& step = *GetDataOrCreateNew(stepId, true);
  step.completed = completed;
  UpdateItem(step);
}
