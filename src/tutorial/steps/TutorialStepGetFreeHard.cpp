#include "engine/tasks/Loop.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "level/LevelController.h"
#include "shop/window/ShopWindow.h"
#include "tutorial/TutorialStep.h"

namespace {

// The shop has free gems now and then. The hand only points: the player goes on with whatever he does.
class TutorialStepGetFreeHard : public TutorialStep {
  static constexpr int kFreeGems = 59;  // their slot

  Lesson id() const override { return Lesson::GetFreeHard; }
  bool AutoSkip() const override { return !FeaturesDisablingStorage::Get().IsFreeHardSlotAvailable(); }
  // Restaurant 4 has lessons enough of its own until its end.
  bool CanStartStep() const override {
    if (!IsUndisturbed() || !PlayerHelper::Get().LvlReached(3)) return false;
    return !IsFirstTimeIn(4) || LevelController::GetProgress() >= .9f;
  }

  Routine<> Play() override {
    co_await PointUntil(ButtonOf(TutorialUnlockButtonType::ShopButton), ShopWindow::Get, .8f);
    Need(ShopWindow::Get()).ScrollToShopSlot(kFreeGems);
    auto slot = [] {
      return ShopWindow::Get() ? ShopWindow::Get()->GetSlotItemByShopSlotId(kFreeGems) : nullptr;
    };
    co_await Until([&] { return !ShopWindow::Get() || slot(); });  // it lies below the shop's edge
    if (slot())
      co_await PointUntil(&slot()->TutorialRect(), [] { return !ShopWindow::Get() || IsTaken(); }, .7f);
  }

  static bool IsTaken() {
    return ShopSlotUserDataStorage::Get().GetDataOrCreateNew(kFreeGems, true)->lastBuyTime != 0;
  }
};
TUTORIAL_STEP(TutorialStepGetFreeHard)

}  // namespace
