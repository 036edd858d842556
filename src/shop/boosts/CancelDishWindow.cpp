#include "shop/boosts/CancelDishWindow.h"

#include "game/base/SettingsStorage.h"
#include "game/texts/Localization.h"
#include "shop/boosts/DishOfTheDayTab.h"

COMPONENT(CancelDishWindow)

void CancelDishWindow::PreInit() {
  GameWindow::PreInit();
  int pause = SettingsStorage::Get().GetDishOfTheDayCoolDownTime();
  _next->SetText(Utility::Translate(1023, {Utility::GetLocalizeTime(pause)}));
}

void CancelDishWindow::StopButtonClicked() {
  if (auto* tab = DishOfTheDayTab::Get()) tab->StopDish();
  Hide();
}
