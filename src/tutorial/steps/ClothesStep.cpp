#include "tutorial/steps/ClothesStep.h"

#include "engine/tasks/Loop.h"
#include "equipment/chests/ChestWidget.h"
#include "equipment/chests/ChestWindow.h"
#include "equipment/clothes/EquipInfoWindow.h"
#include "equipment/clothes/EquipUpgradeWindow.h"
#include "equipment/clothes/WearWindow.h"
#include "game/rewards/ChestOpening.h"
#include "hud/HUDView.h"
#include "ui/messages/StepsInfoWindow.h"

Routine<> ClothesStep::OpenChest(Clothes clothes, bool keepsOwn) {
  // Some are still in their crates, and he may open one by himself meanwhile.
  auto isReady = [] { return !ChestWidget::HasChests() || Need(ChestWidget::Get()).HasLandedChests(); };
  co_await Until([=] { return IsUndisturbed() && isReady(); });
  if (!ChestWidget::HasChests()) co_return;
  ChestHelper::SetForcedTutorResult(std::move(clothes), keepsOwn);
  AtEnd forget([] { ChestHelper::SetForcedTutorResult({}); });
  co_await FocusOnRectTransform(HUDView::Get()->chestWidget, ChestWindow::Get);
  co_await Until([] { return !ChestWindow::Get(); });
}

void ClothesStep::GiveMissing(const Clothes& clothes) {
  auto& owned = EquipmentUserStorage::Get();
  for (auto& item : clothes) {
    if (!owned.HaveItem(item.equipmentId, item.grade)) owned.AddEquipment(item.equipmentId, item.grade);
  }
}

Routine<> ClothesStep::OpenWardrobe() {
  auto isThere = [] { return WearWindow::Get() && WearWindow::Get()->windowState() == WindowState::Showed; };
  while (!isThere()) {
    if (!WearWindow::Get())
      co_await FocusOnRectTransform(ButtonOf(TutorialUnlockButtonType::WearWindowButton), WearWindow::Get);
    co_await Until([&] { return !WearWindow::Get() || isThere(); });
  }
}

Routine<> ClothesStep::OpenCard(FindCard findCard, int text) {
  co_await OpenWardrobe();
  auto& card = Need(findCard());
  auto tip = Say(card.Rect(), text);
  WearWindow::Get()->SetScrollEnabled(false);  // it stays where the hand is
  AtEnd unlock([window = Ref(WearWindow::Get())] {
    if (window) window->SetScrollEnabled(true);
  });
  co_await FocusOnRectTransform(&card.Rect(), EquipInfoWindow::Get);
}

ClothesItem* ClothesStep::Worn() {
  auto* slot = WearWindow::Get() ? WearWindow::Get()->GetEquippedSlot() : nullptr;
  return slot ? &*slot->EquippedSlot : nullptr;
}

Routine<> ClothesStep::PutOnBest(int text) {
  for (co_await OpenWardrobe(); !Worn(); co_await OpenWardrobe()) {
    co_await OpenCard([] { return WearWindow::Get()->GetFirstSlot(); }, text);
    co_await FocusOnRectTransform(&EquipInfoWindow::Get()->GetEquipButton(), [] {
      return !EquipInfoWindow::Get() || EquipInfoWindow::Get()->IsHiding();
    });
    co_await Until([] { return !EquipInfoWindow::Get(); });
  }
}

bool ClothesStep::IsChosen(const ClothesItem* card) { return card && card->Data() && card->Data()->clicked; }

Routine<> ClothesStep::OpenImproving(FindCard findCard) {
  constexpr int kSpareOnesHelp = 1485;
  while (!EquipUpgradeWindow::Get()) {
    co_await OpenCard(findCard, kSpareOnesHelp);
    co_await FocusOnRectTransform(&EquipInfoWindow::Get()->GetUpgradeButton(), [] {
      return !EquipInfoWindow::Get() || EquipInfoWindow::Get()->IsHiding();
    });
    co_await Until([] { return !EquipInfoWindow::Get() && !WindowController::Get().AnyWindowIsLoading(); });
  }
}

Routine<> ClothesStep::Feed(int most) {
  Ref<EquipUpgradeWindow> window = EquipUpgradeWindow::Get();
  co_await Until([&] { return !window || window->windowState() == WindowState::Showed; });
  for (int i = 0; window && i < most && window->CanAddMore(); ++i) {
    auto* card = window->GetItemByIndex(i);
    if (!card) break;
    co_await FocusOnRectTransform(&card->Rect(),
                                  [&] { return !window || IsChosen(window->GetItemByIndex(i)); });
  }
  if (!window || !window->HasChosen()) co_return;
  auto isAsked = [] { return EquipUpgradeConfirmationWindow::IsOpenOrLoading(); };
  co_await FocusOnRectTransform(&window->UpgradeButtonRect(),
                                [&] { return !window || !window->HasChosen() || isAsked(); });
  // Whoever would rather keep a good piece goes on without.
  co_await Until([&] { return !isAsked(); });
}

void ClothesStep::ExplainFeeding() {
  constexpr int kTitle = 1486, kChoose = 1487, kAdd = 1488, kGain = 1489;
  ThreeStepInfoWindow::Show(kTitle,
                            {{{"HelpWindows/outfit_tutorial_01.png", kChoose},
                              {"HelpWindows/outfit_tutorial_02.png", kAdd},
                              {"HelpWindows/outfit_tutorial_03.png", kGain}}},
                            {}, WindowPriority::FromClick)
      .Forget();
}
