#include "game/player/TutorialUserDataStorage.h"

TutorialUserDataStorage& TutorialUserDataStorage::Get() { return Run::Get<TutorialUserDataStorage>(); }

bool TutorialUserDataStorage::IsStepComplete(int stepId) {
  constexpr int kShop = 5;
  if (unwritten.contains(stepId)) return IsStepComplete(kShop);
  return _inited && GetDataOrCreateNew(stepId, true)->completed;
}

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
