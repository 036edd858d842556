#include "game/days/NewDayStateHelper.h"

#include <fmt/format.h>

#include "game/base/ServerTime.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/skins/SkinHelper.h"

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
