#include "game/shop/SubscriptionUserStorage.h"

#include "game/base/ServerTime.h"
#include "game/rewards/Prizes.h"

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
  using enum KitElementType;
  Prizes::Grant(element, {.placement = "sub",
                          .gems = "shop",
                          .tickets = "subscription",
                          .kinds = {Chest, Hard, AdSkip, Clothes, X2Revenue, EventToken, AdTicket,
                                    BoostWindowAccumulatedX2Revenue, BoostWindowAccumulatedX5Revenue,
                                    BoostWindowAccumulatedSkipTime}});
}

void SubscriptionUserData::ClaimRemainingRewards() {
  for (auto& element : std::exchange(unclaimedRewards, {})) {
    Prizes::Grant(element, {.placement = "subscription"});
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
