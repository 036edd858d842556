// Lessons of an event with stages. Each waits for the one before it.
#pragma once
#include "game/player/TutorialUserDataStorage.h"
#include "tutorial/TutorialStep.h"

class ProgressEventStep : public TutorialStep {
 protected:
  std::optional<EEventType> Event() const override { return EEventType::Progress; }
  bool AutoSkip() const override {
    Lesson before{int(id()) - 1};
    bool hasOthersBefore =
        id() != Lesson::ProgressEventStart && !TutorialUserDataStorage::Get().IsStepComplete(before);
    return hasOthersBefore || TutorialStep::AutoSkip();
  }
  bool IsAutoFinish() const override { return !AutoSkip() && HasDoneSo(); }
  virtual bool HasDoneSo() const { return false; }  // the player, by himself

  // He may look at a window as long as he likes. After a while the hand shows the way out.
  static Routine<> Leave(Element& closeButton);
};
