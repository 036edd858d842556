#include <algorithm>

#include "engine/tasks/Loop.h"
#include "events/progress/windows/ProgressEventManagerCollectionWindow.h"
#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "tutorial/steps/ProgressEventStep.h"

namespace {

namespace Managers = MainProgressEventManagerController;

// Managers wait in a window of their own, behind their button in the dock.
class ProgressEventManagerStep : public ProgressEventStep {
 protected:
  virtual bool IsWanted(int manager) const = 0;  // he can do now what the lesson is about

  bool CanStartStep() const override { return (IsUndisturbed() || IsAtManagers()) && FindManager(); }
  static bool IsAtManagers() {
    auto& windows = WindowController::Get();
    auto* window = windows.ActiveWindow();
    return !windows.AnyWindowIsLoading() && (dynamic_cast<ProgressEventManagerCollectionWindow*>(window) ||
                                             dynamic_cast<ProgressEventManagerWindow*>(window));
  }
  int FindManager() const {  // 0: there is none
    for (auto& manager : ProgressEventManagerStorage::Get().All()) {
      if (IsWanted(manager.id)) return manager.id;
    }
    return 0;
  }
  static bool IsAny(bool (*condition)(int)) {
    return std::ranges::any_of(ProgressEventManagerStorage::Get().All(),
                               [=](auto& manager) { return condition(manager.id); });
  }

  Routine<> Open(int manager) const {
    co_await Lead([=, this] { return IsAtWanted(manager); }, [=, this] { return FindNext(manager); });
  }
  bool IsAtWanted(int manager) const {
    auto* window = ProgressEventManagerWindow::Get();
    return window && window->ManagerId() == manager && IsWanted(manager);
  }
  // Whoever has paid for another one meanwhile has learnt enough.
  Element* FindNext(int manager) const {
    if (!IsWanted(manager)) return nullptr;
    auto* all = ProgressEventManagerCollectionWindow::Get();
    if (!all) return ButtonOf(TutorialUnlockButtonType::Managers).Get();
    for (auto& card : all->ManagerItemViews()) {
      if (card->Config().id == manager) return &ElementOf(*card);
    }
    return nullptr;
  }
};

// With enough cards and tokens a manager learns.
class TutorialStepProgressEventUpgradeManager : public ProgressEventManagerStep {
  Lesson id() const override { return Lesson::ProgressEventUpgradeManager; }
  bool HasDoneSo() const override {
    return IsAny([](int manager) { return Managers::GetManagerLevel(manager) > 1; });
  }
  bool IsWanted(int manager) const override {
    return Managers::GetManagerLevel(manager) > 0 && Managers::CanUpgradeManager(manager);
  }

  Routine<> Play() override {
    int manager = FindManager(), level = Managers::GetManagerLevel(manager);
    auto hasLearnt = [=] { return Managers::GetManagerLevel(manager) > level; };
    while (!hasLearnt()) {
      co_await Open(manager);
      auto& window = *ProgressEventManagerWindow::Get();
      co_await FocusOnRectTransform(
          &window.UpgradeButtonRect(), [&] { return hasLearnt() || !IsAtWanted(manager); },
          &window.UpgradePanelRect());
    }
    OnFinishStep();
    auto* window = ProgressEventManagerWindow::Get();
    if (window && Managers::AffordableStep(manager) != Managers::Step::Automate)
      co_await Leave(window->CloseButtonRect());
  }
};
TUTORIAL_STEP(TutorialStepProgressEventUpgradeManager)

// From a certain level on he runs his station alone, for coins.
class TutorialStepProgressEventAutomateManager : public ProgressEventManagerStep {
  Lesson id() const override { return Lesson::ProgressEventAutomateManager; }
  bool HasDoneSo() const override { return IsAny(Managers::IsLocalManagerAutomated); }
  bool IsWanted(int manager) const override {
    return Managers::AffordableStep(manager) == Managers::Step::Automate;
  }

  Routine<> Play() override {
    int manager = FindManager();
    while (!Managers::IsLocalManagerAutomated(manager)) {
      co_await Open(manager);
      auto& window = *ProgressEventManagerWindow::Get();
      co_await FocusOnRectTransform(
          &window.AutomateButtonRect(), [&] { return !IsAtWanted(manager); }, &window.AutomatePanelRect());
    }
  }
};
TUTORIAL_STEP(TutorialStepProgressEventAutomateManager)

}  // namespace
