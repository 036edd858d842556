#pragma once
#include "game/base/BaseUserDataStorage.h"
#include "game/prizes/ShopKitStorage.h"

// The subscription and its daily presents. The record with id 1 is used. Of these operations only
// TryResetWindowOpenTime writes it.
struct SubscriptionUserData : BaseUserData {
  static constexpr RecordNames kNames{"SubscriptionUserData", "subscriptionUserStorage"};
  int firstSubscribeTime = 0;
  int lastRewardTime = 0;
  std::vector<ShopKitElement> unclaimedRewards;  // one of each type
  bool openedWindowToday = false;
  int lastWindowOpenTime = 0;
  int expireTime = 0;
  FIELDS(id, firstSubscribeTime, lastRewardTime, unclaimedRewards, openedWindowToday, lastWindowOpenTime,
         expireTime)

  bool HasReward() const { return !unclaimedRewards.empty(); }
  bool HasReward(KitElementType rewardType) const;
  int GetRewardCount(KitElementType rewardType) const;
  void AddReward(const ShopKitElement& element);
  void ClaimReward(KitElementType rewardType);
  void ClaimRemainingRewards();
  void SetLastOpenedTime();
  void TryResetWindowOpenTime();  // on a new day
};

class SubscriptionUserStorage : public BaseUserDataStorage<SubscriptionUserData> {
 public:
  static SubscriptionUserStorage& Get();

  SubscriptionUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddOnceLoaded(id, needCreateNew);
  }
};
