// What comes out of chests. The player owns it as soon as a function returns; the list is for showing it:
// cards of event managers, currencies and equipment, each from the best to the least.
#pragma once
#include <vector>

#include "game/chests/ChestHelper.h"
#include "game/prizes/Rewards.h"

namespace ChestHelper {

std::vector<RewardRef> OpenChests(int id, int count);  // that are in stock

// The next chest gives these clothes, with which the tutorial goes on: in place of its own, or besides. None:
// it is one like all others.
void SetForcedTutorResult(std::vector<EquipmentReward> clothes, bool keepsOwn = false);

}  // namespace ChestHelper
