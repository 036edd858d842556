// Reacts to taps. Its art sinks under the finger and comes back with a small hop.
#pragma once
#include "engine/animation/Tween.h"

class Element;

class Button : public Component {
 public:
  Event<> clicked;

  // Not interactable: it still takes the tap, but nothing happens.
  void SetInteractable(bool interactable);
  bool IsInteractable() const;

  void OnCreate() override;

 private:
  void SetPressed(bool pressed);
  Tween motion;
};
