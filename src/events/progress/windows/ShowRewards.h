#pragma once
#include "engine/ui/Templates.h"
#include "equipment/rewards/RewardViews.h"

// A tile for each, made of that template.
inline void ShowRewards(const std::vector<RewardRef>& rewards, const std::string& tile, Element& container) {
  for (auto& reward : rewards) {
    if (auto* view = Templates::Get().Create<ProgressEventRewardView>(tile, container)) view->Init(reward);
  }
}
