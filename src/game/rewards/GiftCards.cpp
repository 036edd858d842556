#include "game/rewards/GiftCards.h"

#include <cmath>

#include "game/base/RandomHelper.h"
#include "game/base/ServerTime.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/boosts/Boosts.h"
#include "game/level/LevelHelper.h"
#include "game/rewards/Prizes.h"

namespace GiftCards {

static float NewMultiplier(const ShopKitElement& prize) {
  auto& boosts = BoostUserStorage::Get();
  auto isOver = [](int end) { return end <= Utility::GetUnixTime(); };
  if (prize.rewardType == KitElementType::AdBoostTime) return Boosts::Get().IsAdBoostActive() ? 0 : 2;
  if (prize.rewardType != KitElementType::AdditionalMultiplierBonus) return 0;
  if (prize.rewardId == 2 && isOver(boosts.GetAdditionalX2AdBonusTime())) return 2;
  if (prize.rewardId == 5 && isOver(boosts.GetAdditionalX5AdBonusTime())) return 5;
  return 0;
}

double SkipTime(const ShopKitElement& prize) {
  double money = std::floor(LevelHelper::Get().GetMoneyForTime(prize.count));
  LevelHelper::Get().AddMoney(money);
  return money;
}

Gift Open(const ThreeChestData& card) {
  auto* drawn = RandomWeightedHelper::GetWeightedRandomElement(card.elements);
  if (!drawn) return {};
  auto& prize = drawn->reward;
  if (prize.rewardType == KitElementType::SkipTime) return {.prize = &prize, .money = SkipTime(prize)};
  Gift gift{.prize = &prize, .multiplier = NewMultiplier(prize)};
  Prizes::Grant(prize, {.placement = "ThreeChest", .gems = "three_chest", .replacesChests = false});
  return gift;
}

}  // namespace GiftCards
