// The stories between the restaurants.
#pragma once
#include "comics/BaseComicsWindow.h"

// How it all begins. The first guests come when it has been told.
class StartComicsWindow : public GameWindow<StartComicsWindow, FullScreenComicsWindow> {
 public:
  static Task<> Show(WindowPriority priority) { co_await Open(priority); }
  void OnHide() override;
};

class SecondComicsWindow : public GameWindow<SecondComicsWindow, FullScreenComicsWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }
  bool SilencesLevel() const override { return true; }
};

class Comics3Window : public GameWindow<Comics3Window, FullScreenComicsWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }
};

class Comics4Window : public GameWindow<Comics4Window, FullScreenComicsWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }
};
