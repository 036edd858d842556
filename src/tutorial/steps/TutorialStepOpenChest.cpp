#include "engine/tasks/Loop.h"
#include "equipment/clothes/ClothesExchange.h"
#include "equipment/clothes/ClothesLesson.h"
#include "equipment/clothes/EquipUpgradeWindow.h"
#include "equipment/clothes/WearWindow.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "rating/RateMeWindow.h"
#include "tutorial/TutorialController.h"
#include "tutorial/steps/ClothesStep.h"

namespace {

// The first clothes come out of a chest. The cook puts on the best, and the others make it better still.
class TutorialStepOpenChest : public ClothesStep {
  using Buttons = std::vector<TutorialUnlockButtonType>;
  static inline const Clothes kClothes{{3, 2}, {6, 2}, {3, 1}};

  Lesson id() const override { return Lesson::OpenChest; }
  Buttons UnlockItems() const override {
    return {TutorialUnlockButtonType::WearWindowButton, TutorialUnlockButtonType::Prem};
  }
  bool IsAutoFinish() const override {
    return !ClothesExchange::HasExperience() && !EquipmentUserStorage::Get().GetNotTemporaryClothes().empty();
  }
  bool CanStartStep() const override { return PlayerHelper::Get().LvlReached(3) && IsUndisturbed(); }

  Routine<> Play() override {
    co_await OpenChest(kClothes, PlayerHelper::Get().LvlReached(4));  // whose chests are worth more
    GiveMissing(kClothes);
    for (auto type : UnlockItems()) Unlock(type);
    co_await Dress();
    if (ClothesExchange::HasExperience()) {
      co_await OpenWardrobe();
      // It tells the same to those who have paid for levels, and would take back the one that comes now.
      TutorialController::Get()->SkipStepWithId(Lesson::EquipmentUpgradeChanged);
      auto& worn = *Need(Worn()).Data();
      if (worn.xp == 0 && !worn.IsMaxLevel()) co_await Improve();
      ExplainFeeding();
    }
    OnFinishStep();
    co_await Until([] { return !WearWindow::Get(); });
    PlayerUserStorage::Get().ShowRateMeWindow();
    RateUsController::ShowRateUsWindow();
  }

  static Routine<> Dress() {
    constexpr int kBest = 1483, kRaisesIncome = 1484;
    co_await OpenWardrobe();
    if (Worn()) co_return;
    co_await PutOnBest(kBest);
    if (ClothesExchange::HasExperience()) co_await Tell(WearWindow::Get()->revenueRect, kRaisesIncome, false);
  }

  Routine<> Improve() {
    constexpr int kSpareOnes = 2;  // of these clothes; they are worth a level
    AtEnd showAll([] { ClothesLesson::Get() = {}; });
    ClothesLesson::Get().toFeed = kClothes;
    co_await OpenImproving(Worn);
    OnFinishStep();
    co_await Feed(kSpareOnes);
    if (auto* window = EquipUpgradeWindow::Get())
      co_await FocusOnRectTransform(&window->CloseButtonRect(), [] { return !EquipUpgradeWindow::Get(); });
    co_await OpenWardrobe();
    co_await Tell(WearWindow::Get()->revenueRect, kEarnsMore, false);
  }
};
TUTORIAL_STEP(TutorialStepOpenChest)

}  // namespace
