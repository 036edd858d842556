// What comes out of chests. The player owns it as soon as a function returns; the list is for showing it:
// cards of event managers, currencies and equipment, each from the best to the least.
#pragma once
#include <vector>

#include "game/chests/ChestHelper.h"
#include "game/rewards/Rewards.h"

namespace ChestHelper {

std::vector<RewardRef> OpenChests(int id, int count);       // that are in stock
std::vector<RewardRef> OpenExtraChests(int id, int count);  // that never were; they count as one opening

void SetForcedTutorResult();  // the next equipment is what the tutorial needs

}  // namespace ChestHelper
