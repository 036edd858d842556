#pragma once
#include <string>

#include "game/rewards/ShopKitStorage.h"
#include "game/texts/PushNotificationsStorage.h"

// What a kit goes on giving for three days after it was bought.
struct ThreeDaysRewardData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ThreeDaysRewardData", "threeDaysRewardData"};
  ShopKitElement reward;
  int title = 0;
  std::string icon;
  PushNotificationType notificationType = PushNotificationType::EventStart;
  int firstCooldown = 0;  // seconds
  int secondCooldown = 0;
  int offsetInHours = 0;
  FIELDS(id, reward, title, icon, notificationType, firstCooldown, secondCooldown, offsetInHours)
};

class ThreeDaysRewardDataStorage : public BaseDataStorage<ThreeDaysRewardData> {
 public:
  static ThreeDaysRewardDataStorage& Get();
};
