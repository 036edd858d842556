// Lessons at a bench: a tap on its sign opens its bubble, whose button installs or upgrades it. Whoever
// closes the bubble is led back to the sign.
#pragma once
#include "level/benches/Bench.h"
#include "tutorial/TutorialStep.h"

class BenchStep : public virtual TutorialStep {
 protected:
  static Bench* FirstBench(bool isOpened);  // the cheapest; null if there is none
  static bool CanRaise(Bench* bench);       // the player can pay its next level, and nothing is before it

  static Routine<> RaiseLevel(Ref<Bench> bench);
  static Routine<> OpenBox(Ref<Bench> bench);  // of its new cooking place
  static bool IsBubbleOpen();

 private:
  static Routine<> ClickButton(Ref<Bench> bench);
};
