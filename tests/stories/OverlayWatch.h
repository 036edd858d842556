// Fails a story as soon as the tutorial has darkened the screen and the player would be stuck: for ten
// seconds nothing in its holes answers a tap, or what was tapped there leads nowhere.
#pragma once
#include "engine/input/Touchable.h"

class ScreenHole;

class OverlayWatch {
 public:
  void Begin();  // in each run of the game

  static std::vector<ScreenHole*> Holes();
  // What a finger there would press, below the dark too; null if nothing reacts.
  static Touchable* AnswerAt(Vector2 canvasPoint);

 private:
  void Hear(const Touch& touch);
  void Look();

  Subscription touches;
  Ref<Object> tapped;  // what stands in the hole
  double wayOnSince = 0, tappedSince = 0;
};
