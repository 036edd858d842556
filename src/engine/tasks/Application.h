// The application's life as the system sees it. The window causes these events, and so can a test.
#pragma once
#include "engine/base/Event.h"

class Application {
 public:
  Event<bool> focusChanged;  // false: something covers the game, such as a payment page
  Event<bool> pauseChanged;  // true: the game went to the background
  Event<> quitting;          // the orderly end; the exit token is cancelled after it

  bool HasFocus() const { return hasFocus; }
  bool IsPaused() const { return isPaused; }
  bool IsQuitting() const { return isQuitting; }

  void SetFocus(bool focus);
  void SetPaused(bool paused);
  void Quit();

 private:
  bool hasFocus = true, isPaused = false, isQuitting = false;
};
