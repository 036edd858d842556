#include "shop/boosts/DishOfTheDayTab.h"

#include <algorithm>
#include <cmath>

#include "app/Ticker.h"
#include "engine/ui/Templates.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/benches/BenchStorage.h"
#include "game/benches/DishOfTheDayUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/texts/Localization.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "shop/boosts/ABoostWindow.h"
#include "shop/boosts/CancelDishWindow.h"

COMPONENT(DishRow)
COMPONENT(DishOfTheDayTab)

namespace {

constexpr int INFO_LOCALIZATION_ID = 970, TIMER_LOCALIZATION_ID = 971, ACTIVE_LOCALIZATION_ID = 975;

std::string WithTime(int text, int seconds) {
  return Utility::Translate(text, {Utility::GetLocalizeTime(seconds)});
}

DishOfTheDayUserStorage& Records() { return DishOfTheDayUserStorage::Get(); }

void Remember(int dish, int activationTime) {
  auto& record = Records().GetData();
  record.selectedDishId = dish;
  record.lastActivationTime = activationTime;
  Records().UpdateItem(record);
}

}  // namespace

void DishRow::Init(const BenchData& benchData) {
  BenchData_ = &benchData;
  _icon->SetSprite(benchData.icon);
  _title->SetText(Utility::Translate(benchData.name));
  double perSecond = Manager::Get()->GetTotalSumFromBenchPerSecond(benchData.id);
  double boost =
      BoostUserStorage::Get().GetTotalMultiplierBoost() * LevelHelper::Get().GetRevenuePercent() / 100;
  revenue = std::floor(boost * perSecond * SettingsStorage::Get().GetDishOfTheDayActiveTime());
  _revenue->SetText(Currency(CurrencyType::Soft, revenue).ToString());
}

void DishRow::SetState(bool isEnabled, bool coolDown) {
  isHot = false;
  _activeTimerGO->SetActive(false);
  _hotIcon->SetActive(false);
  _button->SetActive(isEnabled);
  _button->isInteractable = !coolDown;
  if (coolDown) _buttonBack->SetSprite(_restingSprite);
}

void DishRow::Activate() {
  SetState(false, false);
  isHot = true;
  _title->colour = _activeColor;
  _activeTimerGO->SetActive(true);
  _hotIcon->SetActive(true);
  Owner().SetSiblingIndex(0);
  UpdateTimer();
}

void DishRow::UpdateTimer() {
  _activeTimer->SetText(WithTime(ACTIVE_LOCALIZATION_ID, Records().GetRemainingTime()));
}

void DishRow::OnButtonClick() { DishOfTheDayTab::Get()->SelectDish(*this); }
void DishRow::ShowCancelWindow() {
  auto* tab = DishOfTheDayTab::Get();
  if (tab && !tab->ChosenDish()) CancelDishWindow::ShowAsync(WindowPriority::FromClick).Forget();
}

void DishOfTheDayTab::OnCreate() {
  _dishRowTemplate->Owner().SetActive(false);
  Ticker::OnTick().Subscribe(this, [this] { Tick(); });
}

void DishOfTheDayTab::Init() {
  if (!std::exchange(Inited, true)) {
    _infoText->SetText(WithTime(INFO_LOCALIZATION_ID, SettingsStorage::Get().GetDishOfTheDayActiveTime()));
    _adButton->Init(this, [this] { IsAlive() ? ResetActive() : ResetSelectedDish(); });
  }
  ReInit();
}

void DishOfTheDayTab::ReInit() {
  if (auto* question = CancelDishWindow::Get()) question->Hide();  // about a dish that isn't hot any more
  for (auto& row : std::exchange(_allDishRows, {})) row->Owner().Destroy();
  InitRows();
}

void DishOfTheDayTab::InitRows() {
  auto* manager = Manager::Get();
  if (!manager) return;  // the level goes
  std::vector<Bench*> opened;
  for (auto& bench : manager->benches) {
    if (bench->isOpened()) opened.push_back(&*bench);
  }
  bool areEnough = opened.size() > 1;
  _moreBenchText->Owner().SetActive(!areEnough);
  _tabContainer->SetActive(areEnough);
  if (!areEnough) return;

  int selected = Records().GetData().selectedDishId;
  bool isOfThisLevel = std::ranges::any_of(opened, [&](auto* bench) { return bench->Id() == selected; });
  bool isCoolingDown = isOfThisLevel && Records().GetCoolDownTime() > 0;
  bool isHot = isOfThisLevel && !isCoolingDown && Records().GetRemainingTime() > 0;
  for (auto* bench : opened) {
    auto* row = Templates::Get().Copy(*_dishRowTemplate, *_dishRowTemplate->Owner().Parent());
    row->Owner().SetActive(true);
    row->Init(bench->Data());
    row->SetState(!isHot, isCoolingDown);
    _allDishRows.emplace_back(row);
  }
  std::ranges::sort(_allDishRows, std::greater(), [](auto& row) { return row->Revenue(); });
  for (size_t i = 0; i < _allDishRows.size(); ++i) _allDishRows[i]->Owner().SetSiblingIndex(i);
  _resetRow->SetActive(isCoolingDown);
  _resetRow->SetSiblingIndex(0);
  for (auto& row : _allDishRows) {
    if (isHot && row->Bench().id == selected) row->Activate();
  }
  Tick();
}

void DishOfTheDayTab::Tick() {
  if (!Owner().IsActiveInTree()) return;
  if (_resetRow->IsActive()) {
    int left = Records().GetCoolDownTime();
    if (left <= 0) return ResetActive();
    _coolDownTimer->SetText(WithTime(TIMER_LOCALIZATION_ID, left));
  }
  for (auto& row : _allDishRows) {
    if (!row->IsActiveDish()) continue;
    if (Records().GetRemainingTime() <= 0) return ReInit();
    row->UpdateTimer();
  }
}

void DishOfTheDayTab::SelectDish(DishRow& dishRow) {
  Remember(dishRow.Bench().id, Utility::GetUnixTime());
  for (auto& row : _allDishRows) row->SetState(false, false);
  chosenDish = &dishRow.Bench();
  dishRow.Activate();
  if (auto* window = ABoostWindow::Get()) window->Hide();
}

void DishOfTheDayTab::StopDish() {
  Remember(Records().GetData().selectedDishId,
           Utility::GetUnixTime() - SettingsStorage::Get().GetDishOfTheDayActiveTime());
  ReInit();
}

void DishOfTheDayTab::ResetActive() {
  ResetSelectedDish();
  ReInit();
}

void DishOfTheDayTab::ResetSelectedDish() { Remember(0, 0); }
