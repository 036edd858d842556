#include "equipment/clothes/EquipUpgradeWindow.h"

#include <cmath>

#include <fmt/format.h>

#include "engine/tasks/Loop.h"
#include "equipment/clothes/ClothesExchange.h"
#include "equipment/clothes/ClothesLesson.h"
#include "equipment/clothes/WearWindow.h"
#include "game/texts/Localization.h"
#include "sound/SoundsManager.h"

COMPONENT(EquipUpgradeProgressPanel)
COMPONENT(EquipUpgradeWindow)
COMPONENT(EquipUpgradeConfirmationWindow)

using namespace EquipmentHelper;
using Utility::Translate;
using enum AudioClips;

void EquipUpgradeProgressPanel::SetInfo(float progress) {
  _tween.Stop();
  fillImage->fill = progress;
  _lastAddedLevels = 0;
}

float EquipUpgradeProgressPanel::Duration(float from, float to) const {
  constexpr float kCooldown = .2f;
  if (from == to) {
    SoundsManager::Get().PlayOneShotUI(CLOTHES_IMPROVE_WARNING);
  } else {
    SoundsManager::Get().PlayWithCooldownUI(from > to ? PROGRESS_BAR_REDUCE : PROGRESS_BAR_FILLING,
                                            kCooldown);
  }
  return std::abs(from - to) * fullTimeFilling;
}

void EquipUpgradeProgressPanel::AnimateInfo(int addedLevels, float progress) {
  constexpr float kPause = .1f;
  _tween.Stop();
  _tween = Tween(this);
  auto* fill = &fillImage->fill;
  float from = *fill;
  if (addedLevels != _lastAddedLevels) {
    float end = addedLevels > _lastAddedLevels ? 1 : 0;
    _tween.To(fill, end, Duration(from, end), Ease::Linear);
    _tween.Call([this, fill, end, addedLevels] {
      *fill = 1 - end;
      _lastAddedLevels = addedLevels;
    });
    _tween.Wait(kPause);
    from = 1 - end;
  }
  _tween.To(fill, progress, Duration(from, progress), Ease::Linear);
}

Task<> EquipUpgradeWindow::ShowAsync(EquipmentUserDataElement& item, WindowPriority priority) {
  co_await OpenInPlace(priority, [&](auto& window) { window._data = &item; });
}

void EquipUpgradeWindow::PreInit() {
  GameWindow::PreInit();
  auto* grade = EquipmentGradeStorage::Get().GetObjectByID(_data->grade);
  item->Show(_data->id, _data->grade);
  item->SetLabel(grade ? Translate(grade->name) : "");
  wearName->SetText(Translate(GetClotheName(_data->id)));
  upgradeButton->clicked.Subscribe(this, [this] { UpgradeButtonClicked(); });
  SetGridAdapter();
}

// The weakest first.
void EquipUpgradeWindow::SetGridAdapter() {
  auto& lesson = ClothesLesson::Get().toFeed;
  auto items =
      lesson.empty() ? WearController::GetUnequipped(GetClotheIndex(_data->id)) : WearController::GetItems();
  std::erase(items, _data);
  if (!lesson.empty()) items = ClothesLesson::Choose(lesson, items);
  for (auto* piece : items) piece->clicked = false;
  std::ranges::reverse(items);
  _selectedSlots.clear();
  gridAdapter->SetItems(std::move(items));
  SetLevelUI();
  equipUpgradeProgressPanel->SetInfo(GetFillAmount());
}

bool EquipUpgradeWindow::NeedSetClickedState() const { return !_data->IsMaxLevel(); }

int EquipUpgradeWindow::GetAddedLevels() const {
  return ClothesExchange::PreviewFeeding(*_data, _selectedSlots).level - _data->lvl;
}

bool EquipUpgradeWindow::CanAddMore() const {
  auto* grade = EquipmentGradeStorage::Get().GetObjectByID(_data->grade);
  return grade && _data->lvl + GetAddedLevels() < grade->maxLvl;
}

float EquipUpgradeWindow::GetFillAmount() const {
  if (!CanAddMore()) return 1;
  auto [level, xp] = ClothesExchange::PreviewFeeding(*_data, _selectedSlots);
  return float(xp) /
         float(EquipmentGradeStorage::Get().GetObjectByID(_data->grade)->GetXpForNextLevel(level));
}

void EquipUpgradeWindow::OnCardClicked(EquipmentUserDataElement& piece) {
  selectItemTextBackground->SetActive(false);
  if (std::erase(_selectedSlots, &piece) == 0) {
    if (!CanAddMore()) {
      piece.clicked = false;
      warning.Stop();
      warning = StartRoutine(ShowWarning());
      return;
    }
    _selectedSlots.push_back(&piece);
  }
  SetLevelUI();
  equipUpgradeProgressPanel->AnimateInfo(GetAddedLevels(), GetFillAmount());
}

void EquipUpgradeWindow::SetLevelUI() {
  constexpr int LEVEL_LOCAL_ID = 2, SELECTED_ITEMS_LOCAL_ID = 1472, SELECTED_COUNT_LOCAL_ID = 1473,
                CANT_ADD_MORE_LOCAL_ID = 1477;
  int added = GetAddedLevels();
  auto percent = [this](int level) { return fmt::format("+{}%", GetRevenue(level, _data->grade)); };
  levelText->SetText(Translate(LEVEL_LOCAL_ID, {std::to_string(_data->lvl)}));
  lvlAdditional->SetText(fmt::format("+{}", added));
  revenueCurrentLvl->SetText(percent(_data->lvl));
  revenueNextLvl->SetText(percent(_data->lvl + added));
  for (auto* later : {&lvlAdditional->Owner(), &revenueNextLvl->Owner(), static_cast<SceneObject*>(&*arrow)})
    later->SetActive(added > 0);
  maxText->SetActive(!CanAddMore());
  UpgradeButtonRect().SetActive(!_data->IsMaxLevel());
  selectItemText->SetText(Translate(CanAddMore() ? SELECTED_ITEMS_LOCAL_ID : CANT_ADD_MORE_LOCAL_ID));
  selectedCount->SetText(Translate(SELECTED_COUNT_LOCAL_ID, {std::to_string(_selectedSlots.size())}));
}

Routine<> EquipUpgradeWindow::ShowWarning() {
  constexpr double kSeconds = 3;
  selectItemTextBackground->SetActive(true);
  co_await Seconds(kSeconds);
  selectItemTextBackground->SetActive(false);
}

bool EquipUpgradeWindow::IsValuable(const EquipmentUserDataElement& piece) const {
  return piece.grade > _data->grade || piece.CanUpgrade() || piece.IsMaxLevel();
}

void EquipUpgradeWindow::UpgradeButtonClicked() {
  if (_selectedSlots.empty()) {
    warning.Stop();
    warning = StartRoutine(ShowWarning());
    return SoundsManager::Get().PlayOneShotUI(CLOTHES_IMPROVE_WARNING);
  }
  SoundsManager::Get().PlayOneShotUI(CLOTHES_IMPROVE_BUTTON);
  if (std::ranges::none_of(_selectedSlots, [this](auto* piece) { return IsValuable(*piece); }))
    return UpgradeConfirmClicked();
  auto confirm = [window = Ref(this)] {
    if (window) window->UpgradeConfirmClicked();
  };
  EquipUpgradeConfirmationWindow::ShowAsync(_selectedSlots, confirm, WindowPriority::FromClick).Forget();
}

void EquipUpgradeWindow::UpgradeConfirmClicked() {
  ClothesExchange::Feed(*_data, _selectedSlots);
  SetGridAdapter();
  WearWindow::Refresh();
  animator->SetTrigger("Upgrade");
}

Task<> EquipUpgradeConfirmationWindow::ShowAsync(Items selectedElements,
                                                 std::function<void()> onConfirmAction,
                                                 WindowPriority priority) {
  co_await OpenInPlace(priority, [&](auto& window) {
    window._selectedElements = std::move(selectedElements);
    window._onConfirmAction = std::move(onConfirmAction);
  });
}

// Last chosen, first seen.
void EquipUpgradeConfirmationWindow::PreInit() {
  GameWindow::PreInit();
  std::ranges::reverse(_selectedElements);
  gridAdapter->SetItems(_selectedElements);
  confirmButton->clicked.Subscribe(this, [this] { Confirm(); });
  cancelButton->clicked.Subscribe(this, [this] { Cancel(); });
}

void EquipUpgradeConfirmationWindow::Confirm() {
  Hide();
  _onConfirmAction();
  SoundsManager::Get().PlayOneShotUI(CLOTHES_IMPROVE_BUTTON);
}
void EquipUpgradeConfirmationWindow::Cancel() {
  SoundsManager::Get().PlayOneShotUI(BUTTON_CLICK);
  Hide();
}
