#include "season/rules/BattlePassValidator.h"

#include <algorithm>

#include "season/rules/BattlePassPurchaseContext.h"
#include "storage/DBHelper.h"

void BattlePassValidator::Process() {
  auto& records = season.Records();
  for (auto& record : *records.GetValues(false)) {
    auto pass = season.Passes().GetByKey(record->battlePassId);
    auto planned = season.Schedule().GetByKey(record->battlePassScheduleId);
    if (pass && planned && !planned->disabled) {
      // Another version of the game, which the player had before, may know more levels than this one.
      for (int* level : {&record->currentLevel, &record->lastVisibleRewardedLevel})
        *level = std::min(*level, pass->LastLevel());
      continue;
    }
    DBHelper::AllOrNothing([&] {
      if (pass) BattlePassPurchaseContext::ResetBattlePassPurchases(*pass);
      records.RemoveWithDb(record);
    });
  }
}
