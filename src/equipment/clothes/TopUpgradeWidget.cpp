#include "equipment/clothes/TopUpgradeWidget.h"

#include <fmt/format.h>

#include "engine/base/Lists.h"
#include "equipment/clothes/ClothesExchange.h"
#include "equipment/clothes/ClothesLesson.h"
#include "equipment/clothes/MergeWindows.h"
#include "game/texts/Localization.h"

COMPONENT(TopUpgradeWidget)

using namespace EquipmentHelper;
using Utility::Translate;

void TopUpgradeWidget::SetDefaultState() {
  chosen.clear();
  EquipmentUserStorage::Get().UnclickAllData();
  Show();
}

bool TopUpgradeWidget::IsComplete() const {
  return !chosen.empty() && int(chosen.size()) == chosen.front()->MergeCount();
}

void TopUpgradeWidget::CardClicked(EquipmentUserDataElement& item) {
  auto found = std::ranges::find(chosen, &item);
  if (found != chosen.end()) {
    if (!ClothesLesson::Get().toMerge.empty()) {
      item.clicked = true;  // what the tutorial has had chosen stays
      return;
    }
    if (found == chosen.begin()) return SetDefaultState();
    chosen.erase(found);
  } else if (chosen.empty() || (!IsComplete() && chosen.front()->CanMergeWithOther(item))) {
    chosen.push_back(&item);
  }
  item.clicked = Contains(chosen, &item);
  Show();
}

void TopUpgradeWidget::UpgradeClicked() {
  if (!IsComplete()) return;
  ClothesLesson::Get().toMerge.clear();
  std::vector<EquipmentUserDataElement> used;
  for (auto* item : chosen) used.push_back(item->Clone());
  ClothesExchange::Merge(chosen);
  MergeSplashWindow::ShowAsync(chosen.front()->Clone(), std::move(used), WindowPriority::FromClick).Forget();
  SetDefaultState();
}

void TopUpgradeWidget::Show() {
  defaultState->SetActive(chosen.empty());
  mergeState->SetActive(!chosen.empty());
  mergeButton->SetInteractable(IsComplete());
  mergeImage->SetSprite(IsComplete() ? readySprite : waitingSprite);
  if (chosen.empty()) return;
  auto& first = *chosen.front();
  ShowSlots();
  result->InitMergeResultState(first);
  wearName->SetText(Translate(GetClotheName(first.id)));
  wearBonusRow->Init(first, false);
  revenueMaxPrevValue->SetText(fmt::format("+{}%", GetRevenue(first.lvl, first.grade)));
  revenueMinNextValue->SetText(fmt::format("+{}%", GetMinBonusNextGrade(first)));
  bool hasExperience = ClothesExchange::HasExperience();
  xpProgressBarContainer->SetActive(hasExperience);
  hardReturnText->SetActive(!hasExperience);
  if (hasExperience) ShowExperience();
}

void TopUpgradeWidget::ShowSlots() {
  third->SetActive(chosen.front()->MergeCount() == int(slots.size()));
  for (size_t i = 0; i < slots.size(); ++i) {
    if (i < chosen.size()) {
      slots[i]->Init(chosen[i]);
    } else {
      slots[i]->InitEmptyState(*chosen.front());
    }
  }
}

void TopUpgradeWidget::ShowExperience() {
  constexpr int LEVEL_LOCAL_ID = 2, ADDED_LEVELS_LOCAL_ID = 634;
  auto& grade = *EquipmentGradeStorage::Get().GetObjectByID(chosen.front()->grade + 1);
  auto [level, xp] = ClothesExchange::PreviewMerge(chosen);
  bool isTop = level == grade.maxLvl;
  xpMax->SetActive(isTop);
  addedLevelsText->Owner().SetActive(!isTop);
  addedLevelsText->SetText(level == 1 ? Translate(LEVEL_LOCAL_ID, {"1"})
                                      : Translate(ADDED_LEVELS_LOCAL_ID, {std::to_string(level - 1)}));
  xpProgressBar->fill = isTop ? 1 : float(xp) / float(grade.GetXpForNextLevel(level));
  result->SetLevelText(level);
  revenueMinNextValue->SetText(fmt::format("+{}%", GetRevenue(level, grade.id)));
}
