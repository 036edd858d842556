#include "rating/RateMeWindow.h"

#include "engine/device/Browser.h"
#include "game/base/SettingsStorage.h"

COMPONENT(RateMeWindow)
COMPONENT(ThanksForYourOpinionWindow)

void RateMeWindow::PreInit() {
  GameWindow::PreInit();
  LightStars(0);
}

void RateMeWindow::LightStars(int count) {
  chosen = count;
  for (int i = 0; i < int(stars.size()); ++i) stars[size_t(i)]->Init(i < count, 1);
  _rateButton->SetInteractable(count > 0);
  _rateButtonImage->SetSprite(count > 0 ? "ui-button-primary" : "ui-button-grey");
}

void RateMeWindow::OnStarClick(int index) { LightStars(index + 1); }

void RateMeWindow::OnSendClick() {
  constexpr int kLikesIt = 4;
  if (chosen >= kLikesIt) {
    Browser::Get().Open(SettingsStorage::Get().GetAndroidMarketURL());
  } else {
    ThanksForYourOpinionWindow::Show(WindowPriority::FromClick).Forget();
  }
  Hide();
}
