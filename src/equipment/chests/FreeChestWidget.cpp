#include "equipment/chests/FreeChestWidget.h"

#include <fmt/format.h>

#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/FreeChestWatchUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/texts/Localization.h"

COMPONENT(FreeChestWidget)

void FreeChestWidget::Init(const ChestData& chest, const ShopSlotData* slot) {
  _data = &chest;
  _slot = slot;
  StopRoutines();
  CheckState();
  if (IsActive()) StartRoutine(Refresh());
}

Routine<> FreeChestWidget::Refresh() {
  while (true) {
    CheckState();
    co_await Seconds(1);
  }
}

void FreeChestWidget::CheckState() {
  if (!_data) return;
  if (needTimer && _slot && Utility::IsSetTimeDiffServer()) ShowTimer();
  auto* row = ChestStorage::Get().GetObjectByID(_data->id);
  auto& chest = row ? *ChestHelper::GetLastChestIndex(row, false) : *_data;
  bool grows = chest.nextLevelId > 0;
  maxState->SetActive(!grows && ChestHelper::BelongsToLine(chest));
  defaultState->SetActive(grows);
  if (!grows) return;
  int opened = PlayerUserStorage::Get().GetChestOpenCount(chest.id);
  counter->SetText(fmt::format("{}/{}", opened, chest.upgradeCount));
  progress->fill = chest.upgradeCount > 0 ? float(opened) / float(chest.upgradeCount) : 1;
  lvl->SetText(Utility::Translate(2, {std::to_string(chest.level)}));
}

void FreeChestWidget::ShowTimer() {
  auto& times = FreeChestWatchUserStorage::Get();
  int pause = _slot->restartTime > 0 ? _slot->restartTime : PlayerHelper::FreeAdCooldownTime;
  int lastTaken = std::max(times.GetFreeChestFirstAdTakeTime(), times.GetFreeChestSecondAdTakeTime());
  int left = lastTaken + pause - Utility::GetUnixTime();
  smallTimerGO->SetActive(left > 0);
  smallTimer->SetText(Utility::GetLocalizeTime(left));
}
