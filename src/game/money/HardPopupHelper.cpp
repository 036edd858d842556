#include "game/money/HardPopupHelper.h"

#include "game/base/SettingsStorage.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/PlayerHelper.h"
#include "game/player/StatHelper.h"

void HardPopupHelper::Give(Vector2 startPosition) {
  int count = SettingsStorage::Get().GetBenchInstallHardPopupCount();
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, count, "hardPopup");
  StatHelper::SendGetHardStat("hard_popup", count);
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Hard, count, startPosition);
}
