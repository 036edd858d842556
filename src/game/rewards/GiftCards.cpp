#include "game/rewards/GiftCards.h"

#include <cmath>

#include "game/base/RandomHelper.h"
#include "game/base/ServerTime.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/rewards/Prizes.h"

namespace GiftCards {

static float Boost(const ShopKitElement& prize) {
  struct Boost {
    int (BoostUserStorage::*end)();
    void (BoostUserStorage::*setEnd)(int);
    float multiplier;
  };
  using B = BoostUserStorage;
  Boost boost{&B::GetAdditionalX2AdBonusTime, &B::SetAdditionalX2BonusTime, 2};
  if (prize.rewardType == KitElementType::AdBoostTime) {
    boost = {&B::GetAdBonusTime, &B::SetAdBonusTime, 2};
  } else if (prize.rewardId == 5) {
    boost = {&B::GetAdditionalX5AdBonusTime, &B::SetAdditionalX5BonusTime, 5};
  }
  auto& boosts = B::Get();
  int now = Utility::GetUnixTime(), end = (boosts.*boost.end)();
  (boosts.*boost.setEnd)(std::max(now, end) + prize.count);
  return end <= now ? boost.multiplier : 0;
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
  bool isX4 = prize.rewardType == KitElementType::AdditionalMultiplierBonus && prize.rewardId == 4;
  switch (prize.rewardType) {
    case KitElementType::SkipTime:
      return {.prize = &prize, .money = SkipTime(prize)};
    case KitElementType::AdBoostTime:
    case KitElementType::AdditionalMultiplierBonus:
      if (!isX4) return {.prize = &prize, .multiplier = Boost(prize)};
      break;
    default:
      break;
  }
  Prizes::Grant(prize, {.placement = "ThreeChest", .gems = "three_chest", .replacesChests = false});
  return {.prize = &prize};
}

}  // namespace GiftCards
