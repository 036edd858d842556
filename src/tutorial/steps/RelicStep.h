// Lessons that lead to a relic, and back when it is the player's.
#pragma once
#include "game/relics/RelicStorage.h"
#include "tutorial/TutorialStep.h"

class RelicStep : public TutorialStep {
 protected:
  static bool HasRelic(RelicType type);
  static Routine<> GetRelic(RelicType type);
  static Routine<> LeaveRelics();  // he may look at it as long as he likes

 private:
  static Element* FindNext(RelicType type);
};
