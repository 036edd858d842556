#include "engine/tasks/Loop.h"
#include "game/conditions/FeaturesDisablingStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "level/LevelController.h"
#include "shop/window/ShopWindow.h"
#include "tutorial/Tutorial2dArrow.h"
#include "tutorial/TutorialStep.h"

namespace {

// The shop has free gems now and then. The hand only points: the player goes on with whatever he does.
class TutorialStepGetFreeHard : public TutorialStep {
  static constexpr int kFreeGems = 59;  // their slot

  int id() const override { return 24; }
  bool AutoSkip() const override { return !FeaturesDisablingStorage::Get().IsFreeHardSlotAvailable(); }
  // Restaurant 4 has lessons enough of its own until its end.
  bool CanStartStep() const override {
    if (!IsUndisturbed() || !PlayerHelper::Get().LvlReached(3)) return false;
    return !IsFirstTimeIn(4) || LevelController::GetProgress() >= .9f;
  }

  Routine<> Play() override {
    co_await PointUntil(ButtonOf(TutorialUnlockButtonType::ShopButton), .8f, ShopWindow::Get);
    ShopWindow::Get()->ScrollToShopSlot(kFreeGems);
    auto* slot = ShopWindow::Get()->GetSlotItemByShopSlotId(kFreeGems);
    if (slot) co_await PointUntil(&slot->TutorialRect(), .7f, [] { return !ShopWindow::Get() || IsTaken(); });
  }

  static bool IsTaken() {
    return ShopSlotUserDataStorage::Get().GetDataOrCreateNew(kFreeGems, true)->lastBuyTime != 0;
  }

  static Routine<> PointUntil(Ref<Element> element, float size, Condition isOver) {
    if (!element) throw OperationCancelled();
    Ref<Tutorial2dArrow> hand = Tutorial2dArrow::TapOn(*element);
    AtEnd leave([hand] {
      if (hand) hand->Hide();
    });
    hand->Owner().SetScale({size, size, 1});
    co_await Until([&] { return isOver() || !element; });
  }
};
TUTORIAL_STEP(TutorialStepGetFreeHard)

}  // namespace
