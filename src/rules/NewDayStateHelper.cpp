#include "rules/NewDayStateHelper.h"

#include <fmt/format.h>

#include "data/base/ServerTime.h"
#include "data/player/BoostUserStorage.h"
#include "data/player/PlayerUserStorage.h"
#include "data/player/StatHelper.h"
#include "rules/EquipmentHelper.h"
#include "rules/SkinHelper.h"

void NewDayStateHelper::TrySendDailyEntryStat() {
  auto& player = PlayerUserStorage::Get().GetData();
  if (Utility::NeedUpdateDailyTimer(player.lastEntranceTime)) {
    int worn = EquipmentHelper::GetWornRevenue();
    float share = float(SkinHelper::GetSkinsBonus() + worn) / 100 + 1;
    double total = BoostUserStorage::Get().GetTotalMultiplierBoost() * double(share);
    StatHelper::SendDailyEntry(fmt::format("{}", float(worn) / 100), fmt::format("{}", total));
  }
  player.lastEntranceTime = Utility::GetUnixTime();
  PlayerUserStorage::Get().UpdateItem(player);
}
