// How a scrolled view moves when no finger holds it: it glides on and slows down, and springs back from
// beyond its ends. The steps are solved exactly, so a flick ends at the same place at any frame rate.
#pragma once
#include <optional>

struct ScrollMotion {
  float position = 0, velocity = 0;  // units, and units per second
  float least = 0, most = 0;         // the ends
  bool isElastic = true;             // false: it stops dead at the ends
  std::optional<float> rest;         // a place to come to rest at, in place of gliding

  bool IsMoving() const;
  void Advance(float seconds);

  // How far a finger pulls the view that would like to go `beyond` its end: less and less.
  static float Stretch(float beyond, float viewLength);
  static float Unstretch(float stretched, float viewLength);

 private:
  float Glide(float seconds);  // each answers the time it took
  float Spring(float to, float seconds, bool endsThere);
};
