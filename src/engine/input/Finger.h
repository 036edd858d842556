// A finger moved by hand: in tests, and in stories that play the game on their own. Places are pixels of the
// window.
#pragma once
#include "engine/input/Touches.h"
#include "engine/tasks/Task.h"

class Finger {
 public:
  explicit Finger(int number = 0) : number(number) {}

  void Press(Vector2 place) { Touches::Get().Press(number, last = place); }
  void MoveTo(Vector2 place) { Touches::Get().Move(number, last = place); }
  void Lift() { Touches::Get().Lift(number, last); }
  void Tap(Vector2 place) {
    Press(place);
    Lift();
  }
  // Comes down, goes there at an even pace, a step each frame, and is lifted.
  Task<> Drag(Vector2 from, Vector2 to, double seconds);

 private:
  int number;
  Vector2 last;
};
