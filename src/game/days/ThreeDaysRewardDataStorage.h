#pragma once
#include <string>

#include "game/prizes/ShopKitStorage.h"
#include "game/texts/PushNotificationsStorage.h"

// A gift of the basket.
struct ThreeDaysRewardData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ThreeDaysRewardData", "threeDaysRewardData"};
  ShopKitElement reward;
  int title = 0;
  std::string icon;
  PushNotificationType notificationType = PushNotificationType::EventStart;
  int firstCooldown = 0;   // seconds after the first take of a day; 0: until the next day
  int secondCooldown = 0;  // after the second
  int offsetInHours = 0;   // the hour at which the gift's day begins
  FIELDS(id, reward, title, icon, notificationType, firstCooldown, secondCooldown, offsetInHours)
};

class ThreeDaysRewardDataStorage : public BaseDataStorage<ThreeDaysRewardData> {
 public:
  static ThreeDaysRewardDataStorage& Get();
};
