#pragma once
#include "engine/base/Upward.h"

class Element;
class SceneObject;

struct Tutorial : Upward<Tutorial> {
  virtual void StartTutorial() {}  // the level can be played
  virtual void TryReInit() {}      // steps that were complete are to be shown again
};

// The tutorial's hand, which taps on something for a while, and its arrow over a thing in the level, which
// hops there until the thing is gone.
struct TutorialArrows : Upward<TutorialArrows> {
  virtual void PointAt(Element&, double /*seconds*/) {}
  virtual void HopOver(SceneObject&) {}
};
