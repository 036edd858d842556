#include "days/WheelOfFortuneButton.h"

#include <fmt/format.h>

#include "app/Ticker.h"
#include "days/WheelOfFortuneWindow.h"
#include "game/base/ServerTime.h"
#include "game/days/WheelOfFortuneHelper.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/texts/Localization.h"
#include "hud/buttons/LockedButtonController.h"
#include "hud/buttons/ShowBadge.h"
#include "level/Manager.h"
#include "sound/SoundsManager.h"

COMPONENT(WheelOfFortuneButton)

void WheelOfFortuneButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { OnTick(); });
}

void WheelOfFortuneButton::CheckButtonLock() {
  bool hasStations = EventScheduleController::Get().IsProgressEvent();
  waitsForStation = hasStations && Manager::Get() && !Manager::Get()->HasAnyAutomatedBench();
  if (waitsForStation) _myLockedButton->LockButtonByCondition(*this);
}

std::string WheelOfFortuneButton::GetConditionText() {
  constexpr int kWhenAStationRuns = 1582;
  return Utility::Translate(kWhenAStationRuns);
}

void WheelOfFortuneButton::OnTick() {
  if (waitsForStation && Manager::Get() && Manager::Get()->HasAnyAutomatedBench()) {
    waitsForStation = false;
    LockedButtonController::Get().OpenButtonWithAnimation(_myLockedButton->type);
  }
  auto& wheels = WheelOfFortuneStorage::Get();
  if (!Utility::IsSetTimeDiffServer() || !PlayerUserStorage::Get().IsInited() || !wheels.GetObject()) return;
  bool isOpen = _myLockedButton->IsUnlockedOrUnlocking();
  if (isOpen) WheelOfFortuneHelper::BringSpinsBack();
  bool canTurn = isOpen && WheelOfFortuneHelper::CanTurn();
  bool hasFree = canTurn && WheelOfFortuneHelper::HasFreeSpins();
  _timerContainer->SetActive(canTurn);
  ShowBadge(*_pin, hasFree);
  if (canTurn) SetCurrentState(hasFree);
}

void WheelOfFortuneButton::SetCurrentState(bool hasFree) {
  constexpr int kHour = 3600;
  auto& wheels = WheelOfFortuneStorage::Get();
  auto& record = *WheelOfFortuneUserStorage::Get().GetDataOrCreateNew(-1, true);
  for (auto& text : _watchCountTexts)
    text->SetText(fmt::format("{}/{}", record.countAvailable, wheels.GetMaxAdWatchCount()));
  int left = record.lastRotationTime + wheels.GetCoolDownTime() - Utility::GetUnixTime();
  _coolDownTimer->SetText(left < kHour ? Utility::GetMinSecTime(left) : Utility::GetLocalizeTime(left));

  auto& forVideos = PlayerUserStorage::Get().IsAdSkipped() ? _skipAdState : _availableState;
  auto& shown = hasFree ? _freeState : record.countAvailable > 0 ? forVideos : _coolDownState;
  for (auto& state : {_freeState, _availableState, _coolDownState, _skipAdState})
    state->SetActive(state == shown);
}

void WheelOfFortuneButton::Click() {
  if (!_myLockedButton->TryClick()) return;
  WheelOfFortuneWindow::ShowAsync(WindowPriority::FromClick).Forget();
  SoundsManager::Get().PlayOneShotFX(AudioClips::BUTTON_CLICK);
}
