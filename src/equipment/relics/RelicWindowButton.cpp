#include "equipment/relics/RelicWindowButton.h"

#include "app/Ticker.h"
#include "equipment/relics/RelicWindow.h"
#include "game/base/ServerTime.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/relics/RelicUserStorage.h"
#include "game/relics/Relics.h"
#include "game/restaurants/RunningLevel.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "hud/buttons/ShowBadge.h"
#include "sound/SoundsManager.h"

COMPONENT(RelicWindowButton)

static void RememberOpening(bool isToday, int time) {
  auto& players = PlayerUserStorage::Get();
  auto& record = players.GetData();
  record.openedRelicsToday = isToday;
  record.lastRelicWindowOpenTime = time;
  players.UpdateItem(record);
}

void RelicWindowButton::ResetOpenedTime() { RememberOpening(false, 0); }

void RelicWindowButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { CheckNeedPin(); });
}

static bool CanBuyRelic() {
  return RelicLessons::Get().NeedShowRelicFooter() && RelicHelper::CanBuyAnyUpgrade();
}

static bool CanBuyUniform() {
  return !LevelIsInEventState::IsInEvent() && StaffSkinsUserStorage::Get().NeedPin();
}

void RelicWindowButton::CheckNeedPin() {
  auto& players = PlayerUserStorage::Get();
  if (!players.IsInited() || !RelicUserStorage::Get().IsInited()) return;
  auto& record = players.GetData();
  bool isOpen = _myLockedButton->IsUnlockedOrUnlocking();
  if (isOpen && record.openedRelicsToday && Utility::NeedUpdateDailyTimer(record.lastRelicWindowOpenTime))
    ResetOpenedTime();
  ShowBadge(*_pin, isOpen && !record.openedRelicsToday && (CanBuyRelic() || CanBuyUniform()));
}

void RelicWindowButton::Click() {
  if (!_myLockedButton->TryClick()) return;
  RelicWindow::ShowAsync(WindowPriority::FromClick).Forget();
  SoundsManager::Get().PlayOneShotFX(AudioClips::BUTTON_CLICK);
  if (_pin->IsActive()) RememberOpening(true, Utility::GetUnixTime());
}
