#pragma once
#include "game/base/BaseUserDataStorage.h"
#include "game/player/Lesson.h"

struct TutorialUserData : BaseUserData {
  static constexpr RecordNames kNames{"TutorialUserData", "tutorialUserStorage"};
  bool completed = false;
  FIELDS(id, completed)
};

// No step is complete, and none can be completed, before the records are loaded.
class TutorialUserDataStorage : public BaseUserDataStorage<TutorialUserData> {
 public:
  static TutorialUserDataStorage& Get();

  TutorialUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
  bool IsStepComplete(Lesson lesson) { return _inited && GetDataOrCreateNew(int(lesson), true)->completed; }
  void CompleteStep(Lesson lesson);
  void ResetStep(Lesson lesson);

 private:
  void Set(Lesson lesson, bool completed);
};
