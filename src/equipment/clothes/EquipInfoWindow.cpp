#include "equipment/clothes/EquipInfoWindow.h"

#include <fmt/format.h>

#include "equipment/clothes/ClothesExchange.h"
#include "equipment/clothes/EquipUpgradeWindow.h"
#include "equipment/clothes/WearSlot.h"
#include "equipment/clothes/WearWindow.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(EquipInfoWindow)

using namespace EquipmentHelper;
using Utility::Translate;
using enum WindowPriority;

Task<> EquipInfoWindow::ShowAsync(Item& item, bool isUpgradeOnly, WindowPriority priority) {
  co_await OpenInPlace(priority, [&](auto& window) {
    window._data = &item;
    window._isUpgradeOnly = isUpgradeOnly;
  });
}
Task<> EquipInfoWindow::ShowInfo(Item item, WindowPriority priority) {
  co_await OpenInPlace(priority, [&](auto& window) {
    window.described = item;
    window._data = &window.described;
    window._isInfo = true;
  });
}

void EquipInfoWindow::PreInit() {
  GameWindow::PreInit();
  InitUI();
}

void EquipInfoWindow::OnBecomeTopWindowAgain() {
  GameWindow::OnBecomeTopWindowAgain();
  InitUI();
}

void EquipInfoWindow::InitUI() {
  auto* grade = EquipmentGradeStorage::Get().GetObjectByID(_data->grade);
  item->Show(_data->id, _data->grade);
  item->SetLabel(grade ? Translate(grade->name) : "");
  wearName->SetText(Translate(GetClotheName(_data->id)));
  for (auto& bonus : bonuses) bonus->Init(*_data, _isInfo || ClothesExchange::HasExperience());
  if (grade) ShowLevels(*grade);
  ShowButtons();
}

// Where levels are bought, the next one counts, otherwise the last.
void EquipInfoWindow::ShowLevels(const EquipmentGradeData& grade) {
  constexpr int kLevel = 2, kLevelOfAll = 202;
  auto level = [](auto number) { return Translate(kLevel, {fmt::format("{}", number)}); };
  auto percent = [&](int at) { return fmt::format("+{}%", grade.GetRevenue(at)); };
  bool isBought = !_isInfo && !ClothesExchange::HasExperience();
  int later = isBought ? _data->lvl + 1 : grade.maxLvl;
  levelNow->SetText(isBought
                        ? Translate(kLevelOfAll, {std::to_string(_data->lvl), std::to_string(grade.maxLvl)})
                        : level(_data->lvl));
  revenueNow->SetText(percent(_data->lvl));
  levelLater->SetText(_isInfo ? level("MAX") : level(later));
  revenueLater->SetText(percent(later));
  topCaption->SetActive(!isBought);
  laterBlock->SetActive(_isInfo || !_data->IsMaxLevel());
}

void EquipInfoWindow::ShowButtons() {
  constexpr int kPutOn = 204, kTakeOff = 205;
  bool isBought = !ClothesExchange::HasExperience(), isTop = _data->IsMaxLevel();
  _bottomButtons->SetActive(!_isInfo && !_isUpgradeOnly);
  _bottomUpgradeButtonGO->SetActive(_isUpgradeOnly);
  currencyWidgets->SetActive(isBought && !_isInfo);
  lvlResetButton->SetActive(isBought && _data->lvl > 1);
  equipButton->SetSprite(_data->equiped ? unequipColor : equipColor);
  equipButtonText->SetText(Translate(_data->equiped ? kTakeOff : kPutOn));
  for (auto& button : {buyButton, _bottomUpgradeButton}) {
    button->Owner().SetActive(isBought);
    ShowLvlUpPrice(*button, *_data);
  }
  for (auto& button : {equipUpgradeWindowButton, bottomEquipUpgradeWindowButton})
    button->SetActive(!isBought && !isTop);
  for (auto& button : {equipUpgradeMax, bottomEquipUpgradeMax}) button->SetActive(!isBought && isTop);
}

void EquipInfoWindow::LvlUp() {
  if (!ClothesExchange::TryLvlUp(*_data)) return;
  WearWindow::Refresh();
  InitUI();
}

void EquipInfoWindow::ResetLvl() {
  ClothesExchange::ResetLvl(*_data);
  WearWindow::Refresh();
  InitUI();
}

void EquipInfoWindow::EquipUnequip() {
  auto& sounds = SoundsManager::Get();
  sounds.PlayOneShotUI(AudioClips::BUTTON_CLICK);
  sounds.PlayOneShotUI(_data->equiped ? AudioClips::CLOTHES_TAKE_OFF : AudioClips::CLOTHES_PUT_ON);
  WearController::ChangeSlotEquipStateState(*_data);
  WearWindow::Refresh();
  Hide();
}

void EquipInfoWindow::OpenEquipUpgradeWindow() {
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  EquipUpgradeWindow::ShowAsync(*_data, FromClick).Forget();
  Hide();
}
