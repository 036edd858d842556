// The whole game but for its window: the program and the stories in tests run the same.
#pragma once

class Boot;

class Game {
 public:
  Game();  // frames do the rest

  bool IsStarted() const;  // the player can play
  // The same where nobody is there to play: taps through what a new player is asked and told.
  bool TapToStart();

 private:
  Boot* boot;
};
