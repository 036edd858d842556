#include "rules/HardPopupHelper.h"

#include "data/neighbours/Features.h"
#include "data/player/PlayerHelper.h"
#include "data/player/StatHelper.h"
#include "data/tables/SettingsStorage.h"

void HardPopupHelper::Give(Vector2 startPosition) {
  int count = SettingsStorage::Get().GetBenchInstallHardPopupCount();
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, count, "hardPopup");
  StatHelper::SendGetHardStat("hard_popup", count);
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Hard, count, startPosition);
}
