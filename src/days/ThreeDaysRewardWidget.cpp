#include "days/ThreeDaysRewardWidget.h"

#include "app/Ticker.h"
#include "days/ThreeDaysRewardWindow.h"
#include "game/base/ServerTime.h"
#include "game/days/ThreeDaysRewardController.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/buttons/ShowBadge.h"
#include "sound/SoundsManager.h"

COMPONENT(ThreeDaysRewardWidget)

void ThreeDaysRewardWidget::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { Tick(); });
  WindowController::Get().OnWindowHide.Subscribe(this, [this](BaseWindow&) { Tick(); });
  Tick();
}

void ThreeDaysRewardWidget::Tick() {
  if (!Utility::IsSetTimeDiffServer() || !PlayerUserStorage::Get().IsInited()) return;
  auto& basket = ThreeDaysRewardController::Get();
  basket.CheckWidgetIsActive();
  Owner().SetActive(!basket.IsOver());
  CheckPin();
}

void ThreeDaysRewardWidget::CheckPin() {
  bool isOpen = _myLockedButton->IsUnlocked(), isReady = isOpen && ThreeDaysRewardController::IsAnyReady();
  ShowBadge(*pin, isReady);
  allInCooldown->SetActive(isOpen && !isReady);
}

void ThreeDaysRewardWidget::Click() {
  if (!_myLockedButton->TryClick()) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  ThreeDaysRewardWindow::ShowAsync(WindowPriority::FromClick).Forget();
}
