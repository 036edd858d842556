#include "game/player/TutorialUserDataStorage.h"

TutorialUserDataStorage& TutorialUserDataStorage::Get() { return Run::Get<TutorialUserDataStorage>(); }

void TutorialUserDataStorage::CompleteStep(Lesson lesson) {
  if (_inited) Set(lesson, true);
}
void TutorialUserDataStorage::ResetStep(Lesson lesson) {
  if (IsStepComplete(lesson)) Set(lesson, false);
}
void TutorialUserDataStorage::Set(Lesson lesson, bool completed) {
  auto& step = *GetDataOrCreateNew(int(lesson), true);
  step.completed = completed;
  UpdateItem(step);
}
