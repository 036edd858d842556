// Gives the player what money boxes, stages, gifts and the battle pass hold. The placement tells the
// statistics where it came from.
#pragma once
#include "game/prizes/Rewards.h"

namespace RewardController {

void Reward(Rewards& rewards, const std::string& placement);  // all but the special one
void Reward(const std::vector<RewardRef>& rewards, const std::string& placement);
void Reward(const RewardRef& reward, const std::string& placement);

bool CanReward(const RewardData& reward);  // false for a uniform that the player has already

}  // namespace RewardController
