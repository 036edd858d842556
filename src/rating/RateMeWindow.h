// Asks what the player thinks of the game. Whoever likes it is led to its page in the store.
#pragma once
#include "hud/Star.h"
#include "ui/GameWindow.h"

class RateMeWindow : public GameWindow<RateMeWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool canCloseWindowByEsc() const override { return false; }

  FIELDS(stars, _rateButton, _rateButtonImage)
  OPERATIONS(OnStarClick, OnSendClick)

 private:
  void PreInit() override;
  void LightStars(int count);
  void OnStarClick(int index);
  void OnSendClick();

  std::vector<Ref<Star>> stars;
  Ref<Button> _rateButton;
  Ref<Picture> _rateButtonImage;
  int chosen = 0;  // stars
};

class ThanksForYourOpinionWindow : public GameWindow<ThanksForYourOpinionWindow> {
 public:
  static Task<> Show(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool canCloseWindowByEsc() const override { return false; }
};

namespace RateUsController {
// When no other window is open or waits before it.
inline void ShowRateUsWindow() { RateMeWindow::ShowAsync(WindowPriority::Second).Forget(); }
}  // namespace RateUsController
