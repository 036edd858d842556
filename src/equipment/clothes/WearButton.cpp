#include "equipment/clothes/WearButton.h"

#include "app/Ticker.h"
#include "equipment/clothes/WearWindow.h"
#include "game/base/ServerTime.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/buttons/ShowBadge.h"
#include "sound/SoundsManager.h"

COMPONENT(WearButton)

static void RememberOpening(bool isToday, int time) {
  auto& players = PlayerUserStorage::Get();
  auto& record = players.GetData();
  record.openedWearWindowToday = isToday;
  record.lastWearWindowOpenTime = time;
  players.UpdateItem(record);
}

void WearButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { SetPin(); });
}

void WearButton::SetPin() {
  bool isOpen = _myLockedButton->IsUnlockedOrUnlocking();
  auto& record = PlayerUserStorage::Get().GetData();
  if (isOpen && record.openedWearWindowToday && Utility::NeedUpdateDailyTimer(record.lastWearWindowOpenTime))
    RememberOpening(false, 0);
  ShowBadge(*pin, isOpen && EquipmentHelper::NeedPin());
}

void WearButton::Click() {
  if (!_myLockedButton->TryClick()) return;
  WearWindow::ShowAsync(WindowPriority::FromClick).Forget();
  SoundsManager::Get().PlayOneShotFX(AudioClips::BUTTON_CLICK);
  if (pin->IsActive()) RememberOpening(true, Utility::GetUnixTime());
}
