#include "events/progress/windows/ManagersButton.h"

#include <algorithm>

#include "app/Ticker.h"
#include "events/progress/windows/ProgressEventManagerCollectionWindow.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/texts/Localization.h"
#include "hud/buttons/LockedButtonController.h"
#include "hud/buttons/ShowBadge.h"
#include "sound/SoundsManager.h"

COMPONENT(ManagersButton)

namespace Managers = MainProgressEventManagerController;

template <class F>
static bool IsAnyManager(F condition) {
  return std::ranges::any_of(ProgressEventManagerStorage::Get().All(),
                             [&](auto& manager) { return condition(manager.id); });
}
static bool HasManager() {
  return IsAnyManager([](int id) { return Managers::GetManagerLevel(id) > 0; });
}

void ManagersButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { OnTick(); });
}

void ManagersButton::CheckButtonLock() {
  waitsForManager = !HasManager();
  if (waitsForManager) _myLockedButton->LockButtonByCondition(*this);
  OnTick();
}

std::string ManagersButton::GetConditionText() {
  constexpr int kHireFirst = 1544;
  return Utility::Translate(kHireFirst);
}

void ManagersButton::OnTick() {
  if (waitsForManager && HasManager()) {
    waitsForManager = false;
    LockedButtonController::Get().OpenButtonWithAnimation(_myLockedButton->type);
  }
  auto canPay = [](int id) { return Managers::AffordableStep(id) != Managers::Step::None; };
  ShowBadge(*_pin, _myLockedButton->IsUnlockedOrUnlocking() && IsAnyManager(canPay));
}

void ManagersButton::OnClick() {
  if (!_myLockedButton->TryClick()) return;
  ProgressEventManagerCollectionWindow::ShowAsync(WindowPriority::FromClick).Forget();
  SoundsManager::Get().PlayOneShotFX(AudioClips::BUTTON_CLICK);
}
