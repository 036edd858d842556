#include "shop/boosts/ABoostWindow.h"

#include "engine/input/Touchable.h"
#include "game/base/SettingsStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "hud/Notif.h"
#include "shop/boosts/BoostInfoWindow.h"
#include "shop/boosts/BoostWindow.h"

void ABoostWindow::Show(WindowPriority priority) {
  if (FeaturesDisablingStorage::Get().IsNewBoostWindow()) {
    BoostInfoWindow::ShowAsync(priority).Forget();
  } else {
    BoostWindow::ShowAsync(priority).Forget();
  }
}

void ABoostWindow::PreInit() {
  BaseWindow::PreInit();
  // The stations of a progress event are served in turn, whatever is chosen.
  tabButtonsObject->SetActive(TutorialUserDataStorage::Get().IsStepComplete(Lesson::UnlockDishOfTheDay) &&
                              !EventScheduleController::Get().IsProgressEvent());
  ShowPanel(false);
}

void ABoostWindow::OnHide() {
  auto* dish = dishPanel ? dishPanel->ChosenDish() : nullptr;
  BaseWindow::OnHide();
  if (dish) Notif::Show(*dish);
}

void ABoostWindow::ShowPanel(bool isDish) {
  boostButton->SetSprite(isDish ? tabOff : tabOn);
  dishButton->SetSprite(isDish ? tabOn : tabOff);
  boostPanel->SetActive(!isDish);
  dishPanel->Owner().SetActive(isDish);
  if (isDish) dishPanel->Init();
}

bool ABoostWindow::Buy(BoostSales::Kind kind, Component& button) {
  Touchable::Of(button.Owner()).Rest(SettingsStorage::Get().GetBoostWindowButtonsClickCooldown());
  bool isFree = kind == BoostSales::SkipTime && IsFreeSkip;
  if (!BoostSales::Buy(kind, isFree)) return false;
  if (isFree) IsFreeSkip = false;
  return true;
}

std::string ABoostWindow::SkipTimeText() {
  Currency money(CurrencyType::Soft, BoostSales::MoneyOfSkippedTime());
  return Utility::Translate(302, {"<color=#179D00>" + money.ToString() + "</color>"});
}
