#include "game/chests/ThreeChestStorage.h"

#include "engine/base/Log.h"

void ThreeChestData::OnDeSerealized() {
  std::erase_if(elements, [this](auto& element) {
    auto& reward = element.reward;
    bool isBoost = reward.rewardType == KitElementType::AdditionalMultiplierBonus;
    bool isKnown = isBoost ? reward.rewardId == 2 || reward.rewardId == 4 || reward.rewardId == 5
                           : reward.rewardType <= KitElementType::ProgressEventCard;
    if (!isKnown)
      Log::Error("Gift {} offers what nobody gives: {} {}", id, int(reward.rewardType), reward.rewardId);
    return !isKnown;
  });
}

ThreeChestStorage& ThreeChestStorage::Get() { return Run::Get<ThreeChestStorage>(); }
