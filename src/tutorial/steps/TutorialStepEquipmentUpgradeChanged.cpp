#include <algorithm>

#include "engine/tasks/Loop.h"
#include "equipment/clothes/ClothesExchange.h"
#include "equipment/clothes/ClothesLesson.h"
#include "equipment/clothes/EquipUpgradeWindow.h"
#include "equipment/clothes/ExperienceWindows.h"
#include "equipment/clothes/WearWindow.h"
#include "game/player/PlayerUserStorage.h"
#include "tutorial/steps/ClothesStep.h"

namespace {

// Levels of clothes were for sale, and now clothes make each other better. Whoever has bought some gets his
// gems back, and a chest to try it with.
class TutorialStepEquipmentUpgradeChanged : public ClothesStep {
  static inline const Clothes kClothes{{3, 2}, {6, 1}, {3, 1}, {1, 1}}, kSpareOnes{{6, 1}, {3, 1}, {1, 1}};

  Lesson id() const override { return Lesson::EquipmentUpgradeChanged; }
  bool AutoSkip() const override { return !ClothesExchange::HasExperience(); }
  bool IsAutoFinish() const override {
    return std::ranges::any_of(EquipmentUserStorage::Get().GetNotTemporaryClothes(),
                               [](auto* item) { return item->xp > 0; });
  }
  bool CanStartStep() const override { return IsUndisturbed(); }

  Routine<> Play() override {
    co_await EquipmentUpgradeInfoWindow::ShowAsync(WindowPriority::FromClick);
    co_await Until([] { return !EquipmentUpgradeInfoWindow::Get(); });
    if (double gems = ClothesExchange::RefundAllLevels(); gems > 0) {
      co_await HardRefundWindow::ShowAsync(gems, WindowPriority::FromClick);
      co_await Until([] { return !HardRefundWindow::Get(); });
    }
    if (HasChest()) co_await OpenChest(kClothes, HasOtherChests());
    GiveMissing(kClothes);
    co_await Improve();
    co_await Until([] { return !EquipUpgradeWindow::Get(); });
    ExplainFeeding();
  }

  static bool HasChest() {
    return PlayerUserStorage::Get().GetChestsInStockCount(EquipmentUpgradeInfoWindow::kChestId) > 0;
  }
  // They may be opened first, and shall lose nothing.
  static bool HasOtherChests() { return PlayerUserStorage::Get().GetChestsInStock().size() > 1; }

  Routine<> Improve() {
    AtEnd showAll([] {
      ClothesLesson::Get() = {};
      WearWindow::Refresh();
    });
    ClothesLesson::Get() = {.toWear = kClothes, .toMerge = {}, .toFeed = kSpareOnes};
    WearWindow::Refresh();
    co_await OpenImproving([] { return WearWindow::Get()->GetFirstSlot(); });
    OnFinishStep();
    co_await Feed(int(kSpareOnes.size()));
    if (auto* window = EquipUpgradeWindow::Get()) co_await Tell(window->TutorialRect, kEarnsMore, false);
  }
};
TUTORIAL_STEP(TutorialStepEquipmentUpgradeChanged)

}  // namespace
