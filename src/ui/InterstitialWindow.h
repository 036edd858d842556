#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// Announces the short advertisement on the way to the next level, and covers the game around it.
class InterstitialWindow : public GameWindow<InterstitialWindow> {
 public:
  // The action follows exactly once: after the advertisement, or when there is none, or no window.
  static Task<> ShowAsync(std::function<void()> closeAction, WindowPriority priority);

  WindowType windowType() const override { return WindowType::FullScreen; }
  bool canCloseWindowByEsc() const override { return false; }
  FIELDS(_slider, _text, fakeLoader)

 private:
  void PreInit() override;
  void Init() override { StartRoutine(CountDown()); }
  void TellTime(double passed);
  Routine<> CountDown();
  void ShowInterstitial();
  Routine<> GoOnAfter(Task<> advertisement);
  Routine<> GoOnWhenBack();
  void GoOn();

  Ref<Bar> _slider;
  Ref<Text> _text;
  Ref<Element> fakeLoader;
  std::function<void()> _closeAction;
};
