#include "season/rules/BattlePassPurchaseContext.h"

#include "game/player/StatHelper.h"
#include "game/shop/ShopSlotUserDataStorage.h"

void BattlePassPurchaseContext::Purchase(BattlePassTrack track) {
  if (!season.IsActive()) throw std::logic_error("a season's track was sold while no season runs");
  auto record = season.Record();
  record->Buy(track);
  season.Save();
  StatHelper::SendBpAction(record->battlePassScheduleId, record->battlePassId, "bp_purchase", "number",
                           record->currentLevel, "type",
                           track == BattlePassTrack::Normal ? "normal" : "elite");
  season.OnTrackPurchased.Raise(track);
}

void BattlePassPurchaseContext::ResetBattlePassPurchases(const BattlePassData& pass) {
  for (int slot : {pass.normInappId, pass.eliteInappId}) ShopSlotUserDataStorage::Get().RemoveItem(slot);
}
