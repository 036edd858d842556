#include "equipment/clothes/WearBonusInfoWindow.h"

#include <fmt/format.h>

#include "equipment/clothes/ClothesExchange.h"
#include "equipment/clothes/MergeWindows.h"
#include "equipment/clothes/WearWindow.h"
#include "game/texts/Localization.h"

COMPONENT(WearBonusInfoWindow)

using namespace EquipmentHelper;

Task<> WearBonusInfoWindow::ShowAsync(EquipmentUserDataElement& item, int bonusGrade, bool needUpgradeButton,
                                      WindowPriority priority) {
  auto prepare = [&item, shown = item, bonusGrade, needUpgradeButton](auto& window) {
    window._data = &item;
    window.shown = shown;
    window._bonusGrade = bonusGrade;
    window._needUpgradeButton = needUpgradeButton;
  };
  co_await Open(priority, prepare);
}

void WearBonusInfoWindow::PreInit() {
  constexpr int kLevel = 2;
  GameWindow::PreInit();
  auto& grades = EquipmentGradeStorage::Get();
  auto& now = *grades.GetObjectByID(shown.grade);
  auto& later = *grades.GetObjectByID(_bonusGrade);
  current->Show(shown.id, shown.grade);
  current->SetLabel(Utility::Translate(kLevel, {std::to_string(shown.lvl)}));
  next->Show(shown.id, _bonusGrade);
  next->SetLabel(Utility::Translate(kLevel, {"1"}));
  currMaxLvl->SetText(std::to_string(now.maxLvl));
  nextMaxLvl->SetText(std::to_string(later.maxLvl));
  currMaxRevenue->SetText(fmt::format("+{}%", now.GetRevenue(now.maxLvl)));
  nextMaxRevenue->SetText(fmt::format("+{}%", later.GetRevenue(1)));
  newBonus->Init(shown.id, _bonusGrade - 1);
  buyButtonGO->SetActive(_needUpgradeButton);
  currencyWidgets->SetActive(_needUpgradeButton);
  buyForCurrencyButton->Init(CurrencyType::Hard, GetFastUpgradePrice(shown));
  buyForCurrencyButton->SetActiveState();
}

void WearBonusInfoWindow::OnUpgradeClick() {
  if (!ClothesExchange::TryUpgradeToGrade(*_data, _bonusGrade)) return;
  WearWindow::Refresh();
  Hide();
  MergeSplashWindow::ShowAsync(*_data, {}, WindowPriority::FromClick).Forget();
}
