// Makes a scene object answer to fingers: an element of the interface, or a thing in the level. It takes part
// in what somebody listens for and leaves the rest to the Touchables above it, so that a list scrolls under a
// finger that came down on one of its buttons.
#pragma once
#include "engine/base/Time.h"
#include "engine/input/Touch.h"
#include "engine/objects/Component.h"

class Touchable : public Component {
 public:
  static Touchable& Of(SceneObject& object);  // added if it has none

  static constexpr double kSecondTap = 0.45;  // so soon one by mistake follows the first, in seconds

  // So long it takes fingers, but nothing happens: they were meant for what was there before.
  void Rest(double seconds = kSecondTap);
  bool IsResting(double time = Time::RealNow()) const;
  bool comesInTurn = false;  // like rows that are bought one after the other: who taps on means the next one

  // A finger came down on it or on anything inside, whoever takes that finger.
  Event<const Touch&> touched;

  // The innermost listener has the finger until it is lifted, or dragged by somebody.
  Event<const Touch&> pressed;   // came down, or came back onto it
  Event<const Touch&> released;  // lifted, moved off or taken away
  Event<const Touch&> clicked;   // lifted where it came down
  Event<const Touch&> held;      // stays down: again and again; no click follows

  // The innermost listener for the direction in which the finger first moves has the drag.
  enum class Axis { None, Any, Horizontal, Vertical };
  Axis dragAxis = Axis::Any;
  Event<const Touch&> dragBegan, dragged, dragEnded;

  Event<float> wheelTurned;  // in notches; up is positive

  bool TakesPresses() const;
  bool TakesDrags() const;

  void OnDisable() override;

 private:
  double restsUntil = -1e9;  // by Time::RealNow, as touches count
};
