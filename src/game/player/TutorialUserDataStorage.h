#pragma once
#include "game/base/BaseUserDataStorage.h"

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
  bool IsStepComplete(int stepId) { return _inited && GetDataOrCreateNew(stepId, true)->completed; }
  void CompleteStep(int stepId);
  void ResetStep(int stepId);

 private:
  void Set(int stepId, bool completed);
};
