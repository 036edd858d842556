// Fails a story as soon as the tutorial has darkened the screen for ten seconds and nothing in its holes
// answers a tap: then the player would be stuck.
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
  void Look();
  double wayOnSince = 0;
};
