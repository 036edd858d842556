#include "ui/InterstitialWindow.h"

#include <cmath>

#include "advertising/AdManager.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/texts/Localization.h"

COMPONENT(InterstitialWindow)

Task<> InterstitialWindow::ShowAsync(std::function<void()> closeAction, WindowPriority priority) {
  if (IsOpenOrLoading()) co_return;
  auto* window = co_await OpenAnother(priority, [&](auto& window) { window._closeAction = closeAction; });
  if (!window) closeAction();
}

static double Duration() { return SettingsStorage::Get().GetInterstitialDuration(); }

void InterstitialWindow::PreInit() {
  GameWindow::PreInit();
  TellTime(0);
}

void InterstitialWindow::TellTime(double passed) {
  constexpr int kShortVideoIn = 744;
  auto left = Utility::GetLocalizeTime(int(std::ceil(Duration() - passed)));
  _text->SetText(Utility::Translate(kShortVideoIn, {left}));
  _slider->fill = float(passed / Duration());
}

Routine<> InterstitialWindow::CountDown() {
  for (double passed = 0; passed < Duration(); passed += Time::Delta()) {
    TellTime(passed);
    co_await NextFrame();
  }
  ShowInterstitial();
}

void InterstitialWindow::ShowInterstitial() {
  canvasGroup->alpha = 0;
  fakeLoader->alpha = 1;
  StartRoutine(GoOnAfter(AdManager::Get().ShowInterstitial()));
  StartRoutine(GoOnWhenBack());
}

Routine<> InterstitialWindow::GoOnAfter(Task<> advertisement) {
  co_await advertisement;
  GoOn();
}

// Nobody may tell that the advertisement has ended. The backend's time is unknown as long as it covers the
// game.
Routine<> InterstitialWindow::GoOnWhenBack() {
  co_await Seconds(1);
  co_await Until(Utility::IsSetTimeDiffServer);
  co_await Seconds(1);
  GoOn();
}

void InterstitialWindow::GoOn() {
  auto action = std::exchange(_closeAction, {});
  if (!action) return;
  Hide();
  action();
}
