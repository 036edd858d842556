#include "game/shop/SubscriptionUserStorage.h"

#include "game/base/ServerTime.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/chests/ChestHelper.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/rewards/KitRewards.h"

SubscriptionUserStorage& SubscriptionUserStorage::Get() { return Run::Get<SubscriptionUserStorage>(); }

bool SubscriptionUserData::HasReward(KitElementType rewardType) const {
  return std::ranges::any_of(unclaimedRewards, [&](auto& reward) { return reward.rewardType == rewardType; });
}

int SubscriptionUserData::GetRewardCount(KitElementType rewardType) const {
  auto reward = std::ranges::find(unclaimedRewards, rewardType, &ShopKitElement::rewardType);
  return reward == unclaimedRewards.end() ? 0 : reward->count;
}

void SubscriptionUserData::AddReward(const ShopKitElement& element) {
  auto reward = std::ranges::find(unclaimedRewards, element.rewardType, &ShopKitElement::rewardType);
  if (reward == unclaimedRewards.end()) {
    unclaimedRewards.push_back(element);
  } else {
    reward->count += element.count;
  }
}

void SubscriptionUserData::ClaimReward(KitElementType rewardType) {
  auto reward = std::ranges::find(unclaimedRewards, rewardType, &ShopKitElement::rewardType);
  if (reward == unclaimedRewards.end()) return;
  auto element = std::move(*reward);
  unclaimedRewards.erase(reward);
  RewardShopKitElement(element);
}

void SubscriptionUserData::ClaimRemainingRewards() {
  for (auto& element : std::exchange(unclaimedRewards, {})) {
    KitRewards::Get().RewardShopKitElement(element, 0, "subscription");
  }
}

void SubscriptionUserData::SetLastOpenedTime() {
  openedWindowToday = true;
  lastWindowOpenTime = Utility::GetUnixTime();
}

void SubscriptionUserData::TryResetWindowOpenTime() {
  if (!Utility::NeedUpdateDailyTimer(lastWindowOpenTime)) return;
  openedWindowToday = false;
  lastWindowOpenTime = 0;
  SubscriptionUserStorage::Get().UpdateItem(*this);
}

void SubscriptionUserData::RewardShopKitElement(const ShopKitElement& element) {
  const std::string kPlacement = "sub";
  auto& balances = PlayerHelper::Get();
  switch (int count = element.count; element.rewardType) {
    case KitElementType::Chest:
      return ChestHelper::AddChest(element.rewardId, count, true);
    case KitElementType::Hard:
      balances.AddMoney(CurrencyType::Hard, count, kPlacement);
      return StatHelper::SendGetHardStat("shop", count);
    case KitElementType::AdSkip:
      return PlayerUserStorage::Get().SkipAd();
    case KitElementType::Clothes:
      EquipmentUserStorage::Get().AddEquipment(element.rewardId, element.rewardGrade, 1);
      return;
    case KitElementType::X2Revenue:
      return PlayerUserStorage::Get().MakeX2Revenue();
    case KitElementType::EventToken:
      return balances.AddMoney(CurrencyType::EventToken, count, kPlacement);
    case KitElementType::AdTicket:
      balances.AddMoney(CurrencyType::AdTicket, count, kPlacement);
      return StatHelper::GetTicketStat("subscription", count, balances.TicketsProperty().Get().count);
    case KitElementType::BoostWindowAccumulatedX2Revenue:
      return BoostUserStorage::Get().AddX2AccumulatedCount(count);
    case KitElementType::BoostWindowAccumulatedX5Revenue:
      return BoostUserStorage::Get().AddX5AccumulatedCount(count);
    case KitElementType::BoostWindowAccumulatedSkipTime:
      return BoostUserStorage::Get().AddSkipTimeAccumulatedCount(count);
    default:
      return;  // the others are no presents of a subscription
  }
}
