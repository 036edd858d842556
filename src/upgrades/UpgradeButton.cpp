#include "upgrades/UpgradeButton.h"

#include "game/money/PlayerHelper.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "hud/buttons/LockedButtonController.h"
#include "hud/buttons/ShowBadge.h"
#include "level/LevelController.h"
#include "level/benches/UpgradeManager.h"
#include "sound/SoundsManager.h"
#include "ui/WindowController.h"
#include "upgrades/UpgradeWindow.h"

COMPONENT(UpgradeButton)

static bool HasReached(int level) { return PlayerHelper::Get().LvlReached(level); }

static bool IsCovered() {
  return WindowController::Get().AnyWindowIsOpened() || TutorialHole::Get().IsTutorialHoleCut();
}

void UpgradeButton::Click() {
  if (!_myLockedButton->TryClick()) return;
  SoundsManager::Get().PlayOneShotFX(AudioClips::BUTTON_CLICK);
  UpgradeWindow::ShowAsync(WindowPriority::FromClick).Forget();
}

void UpgradeButton::OnFrame() {
  bool canUpgrade = UpgradeManager::Get().CanUpgradeSomething();
  bool isOpen = _myLockedButton->IsUnlockedOrUnlocking();
  ShowBadge(*pin, isOpen && canUpgrade);
  auto& hints = UpgradeHints::Get();
  hints.ShowSoftTutorial(isOpen && canUpgrade && !IsCovered() && CanShowTutorial() && !TutorialPassed());
  hints.ShowArrow(!IsCovered() && NeedsArrow());
}

bool UpgradeButton::CanShowTutorial() {
  return !LockedButtonController::Get().IsShowingSoon() && !HasReached(3) &&
         !LevelController::IsLevelComplete() &&
         TutorialUserDataStorage::Get().IsStepComplete(Lesson::UnlockUpgrades);
}
bool UpgradeButton::TutorialPassed() {
  return TutorialUserDataStorage::Get().IsStepComplete(Lesson::OpenChest);
}

// The further the player is, the more upgrades have to wait for him.
bool UpgradeButton::NeedsArrow() {
  if (LevelIsInEventState::IsInEvent() || !HasReached(3) || HasReached(8)) return false;
  auto& upgrades = UpgradeManager::Get();
  for (auto [level, count] : {std::pair{7, 4}, {6, 3}, {5, 2}}) {
    if (HasReached(level)) return upgrades.CanUpgradeMany(count);
  }
  return upgrades.CanUpgradeSomething();
}
