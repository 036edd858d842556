#include "equipment/clothes/WearWindow.h"

#include <fmt/format.h>

#include "engine/content/Content.h"
#include "equipment/clothes/AutoMergeSelectWindow.h"
#include "equipment/clothes/ClothesExchange.h"
#include "equipment/clothes/ClothesLesson.h"
#include "equipment/clothes/EquipInfoWindow.h"
#include "equipment/clothes/MergeWindows.h"
#include "equipment/clothes/PlayerWearBonusesInfo.h"
#include "game/level/LevelHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/shop/Shop.h"
#include "level/people/PlayerWorker.h"
#include "sound/SoundsManager.h"

COMPONENT(WearWindow)

using namespace WearController;
using enum WindowPriority;

Task<> WearWindow::ShowAsync(WindowPriority priority) {
  co_await Open(priority, {}, "WearWindowWithoutSkins");
}

void WearWindow::PreInit() {
  GameWindow::PreInit();
  EquipmentUserStorage::Get().UnclickAllData();
  slotsTopButtonsContainer->SetActive(ClothesExchange::HasExperience());
  oldMergeButton->SetActive(!ClothesExchange::HasExperience());
  wearTabsController->OnTabButtonClicked.Subscribe(this, [this](int) {
    ShowWardrobe();
    previewAdapter->View().SetOffset(0);
  });
  autoMergeButton->clicked.Subscribe(this, [] { AutoMergeSelectWindow::ShowAsync(FromClick).Forget(); });
  toShopButton->clicked.Subscribe(this, [] { CurrencyOffers::Get().ShowChests(); });
  UpdateWindow();
}

void WearWindow::OnBecomeTopWindowAgain() {
  GameWindow::OnBecomeTopWindowAgain();
  UpdateWindow();
}

void WearWindow::UpdateWindow() {
  for (int slot = 1; auto& place : equippedSlots) place->Init(GetEquipped(slot++));
  totalRevenue->SetText(fmt::format("{}%", EquipmentHelper::GetWornRevenue()));
  ShowCook();
  ShowWardrobe();
  ShowMergeable();
}

// The level may have a cook of its own. The story event is about cakes: there he stands on one.
void WearWindow::ShowCook() {
  Clothes worn = GetItems();
  std::erase_if(worn, [](auto* item) { return !item->equiped; });
  ModelReference cook{"chef", PlayerWorker::Clothes(worn), ""};
  auto* level = LevelHelper::Get().GetCurrentLevel();
  if (level && !level->twinOverride.empty()) {
    if (auto twin = Content::Get().Load<ModelReference>(level->twinOverride)) cook.model = twin->model;
  }
  if (EventScheduleController::Get().IsStoryMod()) playerRawImage->stand = "cakeStand";
  playerRawImage->Show({cook});
}

void WearWindow::ShowWardrobe() {
  std::vector<Clothes> byTab;
  for (int slot = 1; slot <= kSlots; ++slot) byTab.push_back(GetUnequipped(slot));
  bool hasTabs = ClothesExchange::HasExperience();
  if (hasTabs) wearTabsController->SetPins(byTab);
  Clothes items = hasTabs ? byTab.at(size_t(wearTabsController->SelectedTabIndex())) : GetUnequipped();
  auto& lesson = ClothesLesson::Get().toWear;
  previewAdapter->SetItems(lesson.empty() ? items : ClothesLesson::Choose(lesson, items));
  bool canMerge = std::ranges::any_of(GetItems(), &Item::CanUpgrade);
  for (auto& pin : mergePins) ShowBadge(*pin, canMerge);
}

// With experience only what can be merged is listed, otherwise that comes first. Once one is chosen, only
// those that go with it.
void WearWindow::ShowMergeable() {
  constexpr int kLastGradeOfMany = 3;
  Clothes items, others;
  for (auto* item : GetItems()) (item->CanUpgrade() ? items : others).push_back(item);
  bool canMergeMany = std::ranges::any_of(items, [](auto* item) { return item->grade <= kLastGradeOfMany; });
  if (!ClothesExchange::HasExperience()) std::ranges::copy(others, std::back_inserter(items));
  autoMergeButton->Owner().SetActive(canMergeMany && FeaturesDisablingStorage::Get().IsAutoMergeEnabled());
  unableToMergePanel->SetActive(ClothesExchange::HasExperience() && items.empty());

  auto* chosen = upgradeWidget->MergeData();
  auto& lesson = ClothesLesson::Get().toMerge;
  if (!lesson.empty()) {
    items = ClothesLesson::Choose(lesson, items);
  } else if (chosen) {
    std::erase_if(items, [&](auto* item) { return !chosen->CanMergeWithOther(*item); });
  }
  previewAdapterUpgradeState->SetItems(items, chosen);
}

// Where clothes have experience, the other side lists only what can be merged, and needs no marks.
bool WearWindow::CanShowUpgradePin() const {
  return NeedSetClickedState() != ClothesExchange::HasExperience();
}

void WearWindow::OnCardClicked(EquipmentUserDataElement& item) {
  if (!NeedSetClickedState()) return EquipInfoWindow::ShowAsync(item, false, FromClick).Forget();
  if (item.grade >= EquipmentGradeStorage::Get().GetMaxGrade()) {
    item.clicked = false;
    return;
  }
  auto* before = upgradeWidget->MergeData();
  upgradeWidget->CardClicked(item);
  ShowMergeable();
  if (upgradeWidget->MergeData() != before) previewAdapterUpgradeState->View().SetOffset(0);
}

void WearWindow::LvlUpButtonClick(int slotIndex) {
  auto* item = GetEquipped(slotIndex);
  if (item && ClothesExchange::TryLvlUp(*item)) UpdateWindow();
}

void WearWindow::ChangeWindowState() {
  bool isMerging = !NeedSetClickedState();
  wearState->SetActive(!isMerging);
  upgradeState->SetActive(isMerging);
  upgradeWidget->SetDefaultState();
  UpdateWindow();
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
}

void WearWindow::OnUpgradeGradeClick() {
  upgradeWidget->UpgradeClicked();
  UpdateWindow();
}

void WearWindow::OnPlayerInfoClicked() {
  PlayerWearBonusesInfo::ShowAsync(FromClick).Forget();
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
}
void WearWindow::OnMergeInfoClicked() { MergeInfoWindow::ShowAsync(FromClick).Forget(); }

WearSlot* WearWindow::GetEquippedSlot() const {
  auto found = std::ranges::find_if(equippedSlots, [](auto& slot) { return slot->GetEquippedData(); });
  return found == equippedSlots.end() ? nullptr : &**found;
}
