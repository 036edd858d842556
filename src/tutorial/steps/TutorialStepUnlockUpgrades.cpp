#include "game/restaurants/UpgradeStorage.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "level/Manager.h"
#include "tutorial/TutorialStep.h"
#include "upgrades/UpgradeWindow.h"

namespace {

// Upgrades help the whole restaurant, and the first is a present: the next lesson waits for who comes in its
// crate.
class TutorialStepUnlockUpgrades : public TutorialStep {
  using Buttons = std::vector<TutorialUnlockButtonType>;

  Lesson id() const override { return Lesson::UnlockUpgrades; }
  Buttons UnlockItems() const override { return {TutorialUnlockButtonType::UpgradeButton}; }
  bool IsAutoFinish() const override { return !IsFirstTimeIn(1) || HasUpgrade(); }
  bool CanStartStep() const override { return IsUndisturbed() && Manager::Get()->AnyTableIsReachLevel(3); }

  Routine<> Play() override {
    constexpr int kPresent = 2;
    UpgradeStorage::Get().RowToChange(kPresent)->price = 0;
    auto button = Unlock(TutorialUnlockButtonType::UpgradeButton);
    while (!HasUpgrade()) {
      co_await FocusOnRectTransform(button, IsWindowReady);
      if (!UpgradeWindow::Get()->FreeRow()) break;
      co_await TakePresent();
    }
    OnFinishStep();
    co_await CloseWindow();
  }

  static Routine<> TakePresent() {
    auto& window = *UpgradeWindow::Get();
    window.LockScroll();
    auto& price = window.FreeRow()->PriceButton();
    co_await FocusOnRectTransform(&ElementOf(price), [] { return HasUpgrade() || !IsWindowReady(); });
  }

  static Routine<> CloseWindow() {
    if (IsWindowReady())
      co_await FocusOnRectTransform(&UpgradeWindow::Get()->GetCloseButtonContainer(),
                                    [] { return !IsWindowReady(); });
  }

  static bool HasUpgrade() { return UpgradeUserStorage::Get().IsAnyUpgradeBought(); }
  static bool IsWindowReady() {
    auto* window = UpgradeWindow::Get();
    return window && window->IsInitialized() && !window->IsHiding();
  }
};
TUTORIAL_STEP(TutorialStepUnlockUpgrades)

}  // namespace
