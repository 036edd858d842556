#include "shop/boosts/BoostHud.h"

#include "app/Ticker.h"
#include "game/base/ServerTime.h"
#include "game/level/LevelHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"
#include "shop/boosts/ABoostWindow.h"
#include "shop/boosts/IncomeBoost.h"
#include "sound/SoundsManager.h"

COMPONENT(OldBoostWindowButton)
COMPONENT(NewBoostWindowButton)
COMPONENT(BoostWindowPanel)
COMPONENT(BoostTimer)
COMPONENT(BoostMenu)

void ABoostWindowButton::Click() {
  if (!myLockedButton->TryClick()) return;
  SoundsManager::Get().PlayOneShotFX(AudioClips::BUTTON_CLICK);
  ABoostWindow::Show(WindowPriority::FromClick);
}

void NewBoostWindowButton::OnEnable() {
  EndSubscriptions();
  Ticker::OnTick().Subscribe(this, [this] { OnTick(); });
  OnTick();
}

void NewBoostWindowButton::OnTick() {
  if (!LevelHelper::Get().IsInited()) return;
  bool isEnough = IncomeBoost::IsEnough();
  revenueValueText->SetText(IncomeBoost::TotalText());
  revenueValueText->colour = isEnough ? enoughRevenueColor : notEnoughRevenueColor;
  upArrow->SetActive(isEnough);
  downArrow->SetActive(!isEnough);
}

void BoostWindowPanel::OnCreate() {
  LevelController::Get().OnLevelGameObjectLoaded.Subscribe(this, [this] { Init(); });
  LevelController::Get().OnNextLevel.Subscribe(this, DishOfTheDayTab::ResetSelectedDish);
}
void BoostWindowPanel::Init() {
  bool isNew = !LevelIsInEventState::IsInEvent() && FeaturesDisablingStorage::Get().IsNewBoostWindow();
  oldBoostWindowButton->Owner().SetActive(!isNew);
  newBoostWindowButton->Owner().SetActive(isNew);
}

void BoostTimer::SetTimer(int secondsLeft) {
  Owner().SetActive(secondsLeft > 0);
  _timer->SetText(Utility::GetLocalizeTime(secondsLeft));
}

void BoostMenu::OnCreate() {
  _menuGO->SetActive(false);
  _dropDownMenu->OnOpen.Subscribe(this, [this] { SetTimers(); });
  _dropDownMenu->OnClose.Subscribe(this, [this] { _menuGO->SetActive(false); });
  Ticker::OnTick().Subscribe(this, [this] { SetTimers(); });
}

void BoostMenu::SetTimers() {
  if (!_dropDownMenu->IsOpened()) return;
  auto& boosts = BoostUserStorage::Get();
  int now = Utility::GetUnixTime();
  struct Row {
    BoostTimer& timer;
    int left;
  };
  bool isAnyOn = false;
  for (auto [timer, left] : {Row{*_x2BoostTimer, boosts.GetX2RevenueTime()},
                             {*_x5BoostTimer, boosts.GetX5RevenueTime()},
                             {*_x4tTimer, boosts.GetX4BonusTime() - now},
                             {*_x2ThreeChestTimer, boosts.GetX2ThreeChestTime()},
                             {*_x5ThreeChestTimer, boosts.GetX5ThreeChestTime()}}) {
    timer.SetTimer(left);
    isAnyOn |= left > 0;
  }
  _menuGO->SetActive(isAnyOn);
}
