// The application's life as the system sees it. The window causes these events, and so can a test.
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"

class Application {
 public:
  static Application& Get() { return Run::Get<Application>(); }

  Event<bool> focusChanged;  // false: something covers the game, such as a payment page
  Event<bool> pauseChanged;  // true: the game went to the background
  Event<> closing;           // whoever hears it does something last, and then quits
  Event<> quitting;          // the orderly end; the exit token is cancelled after it

  bool HasFocus() const { return windowHasFocus && !isCovered; }
  bool IsPaused() const { return isPaused; }
  bool IsClosing() const { return isClosing; }
  bool IsQuitting() const { return isQuitting; }
  bool IsRestarting() const { return isRestarting; }

  void SetFocus(bool focus);      // of the window
  void SetCovered(bool covered);  // by a page over the game, whatever happens to the window meanwhile
  void SetPaused(bool paused);    // game time stands still meanwhile
  void Close();                   // by the player; game time stands still until it quits
  void Quit();
  void Restart();  // the same, and then a new game begins in this process

 private:
  void Change(bool& what, bool value);
  bool windowHasFocus = true, isCovered = false, isPaused = false, isClosing = false, isQuitting = false,
       isRestarting = false;
};
