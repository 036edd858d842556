#include "engine/tasks/Loop.h"
#include "equipment/clothes/ClothesExchange.h"
#include "equipment/clothes/ClothesLesson.h"
#include "equipment/clothes/MergeWindows.h"
#include "equipment/clothes/WearTabs.h"
#include "equipment/clothes/WearWindow.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/money/PlayerHelper.h"
#include "tutorial/steps/ClothesStep.h"
#include "ui/messages/StepsInfoWindow.h"

namespace {

// Three equal pieces make one of the next grade.
class TutorialStepMergeItems : public ClothesStep {
  static inline const Clothes kClothes{{24, 1}, {24, 1}, {24, 1}};

  Lesson id() const override { return Lesson::MergeItems; }
  bool IsAutoFinish() const override { return !ClothesExchange::HasExperience(); }
  bool CanStartStep() const override { return PlayerHelper::Get().LvlReached(4) && IsUndisturbed(); }

  Routine<> Play() override {
    co_await OpenChest(kClothes, true);
    co_await ShowPieces();
    if (ClothesLesson::Choose(kClothes, WearController::GetItems()).size() == kClothes.size()) {
      co_await Merge();
      OnFinishStep();
    }
    co_await Explain();
    if (IsMerging()) co_await PointUntil(&WearWindow::Get()->CloseButtonRect(), [] { return !IsMerging(); });
  }

  // The wardrobe opens where they lie.
  static Routine<> ShowPieces() {
    AtEnd usual([] { WearTabsController::OpenTabIndex() = 0; });
    WearTabsController::OpenTabIndex() = EquipmentHelper::GetClotheIndex(kClothes[0].equipmentId) - 1;
    co_await OpenWardrobe();
  }

  static bool IsMerging() { return WearWindow::Get() && WearWindow::Get()->NeedSetClickedState(); }

  static Routine<> Merge() {
    constexpr int kMergeHere = 1491, kBetterGrade = 1493;
    AtEnd showAll([] {
      ClothesLesson::Get() = {};
      WearWindow::Refresh();
    });
    ClothesLesson::Get().toMerge = kClothes;
    WearWindow::Get()->upgradeWidget->SetDefaultState();  // a quick player may have chosen others already
    WearWindow::Refresh();
    {
      auto& button = WearWindow::Get()->NewToMergeButtonRect;
      auto tip = Say(*button, kMergeHere);
      co_await FocusOnRectTransform(button, IsMerging);
    }
    co_await ChooseThree();
    auto& widget = *Need(WearWindow::Get()).upgradeWidget;
    auto tip = Say(widget.ResultSlotRect(), kBetterGrade);
    co_await FocusOnRectTransform(&widget.MergeButtonRect(), MergeSplashWindow::Get, Table());
    co_await Until([] { return !MergeSplashWindow::Get(); });
  }

  static Routine<> ChooseThree() {
    constexpr int kThreeEqual = 1492, kBelowHand = 130;
    co_await Until([] { return !WearWindow::Get() || CardAt(0); });
    {
      auto tip = Say(Need(CardAt(1)).Rect(), kThreeEqual, false, kBelowHand);
      co_await Choose(0);
    }
    co_await Choose(1);
    co_await Choose(2);
  }
  static Routine<> Choose(int index) {
    co_await FocusOnRectTransform(
        &Need(CardAt(index)).Rect(), [=] { return IsChosen(CardAt(index)); }, Table());
  }
  static ClothesItem* CardAt(int index) {
    return WearWindow::Get() ? WearWindow::Get()->GetMergeItemByIndex(index) : nullptr;
  }
  // On which the chosen ones lie.
  static Element* Table() { return &ElementOf(*WearWindow::Get()->upgradeWidget); }

  static Task<> Explain() {
    constexpr int kTitle = 1494, kThree = 1495, kBecomeOne = 1496, kBetter = 1497;
    co_await ThreeStepInfoWindow::Show(kTitle,
                                       {{{"HelpWindows/merge_tutorial_01.png", kThree},
                                         {"HelpWindows/merge_tutorial_02.png", kBecomeOne},
                                         {"HelpWindows/merge_tutorial_03.png", kBetter}}},
                                       {}, WindowPriority::FromClick);
  }
};
TUTORIAL_STEP(TutorialStepMergeItems)

}  // namespace
