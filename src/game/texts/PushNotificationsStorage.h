#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"

enum class PushNotificationType {
  EventStart,
  AfkFull,
  FreeChest,
  FreeWheelOfFortune,
  EventEndsSoon,
  AfkDays,
  StartOfMarathonDay,
  EndOfMarathonDay,
  ThreeDaysRewardBoost,
  ThreeDaysRewardChest,
  FreeHardReset,
};

struct NotificationData {
  PushNotificationType type = PushNotificationType::EventStart;
  std::string smallIcon;
  std::string largeIcon;
  int titleLocalizationId = 0;
  int textLocalizationId = 0;
  int value = 0;  // days away, for AfkDays
  int priority = 0;
  FIELDS(type, smallIcon, largeIcon, titleLocalizationId, textLocalizationId, value, priority)
};

// What the device may show while the game is closed. Only the row with id 0 counts; times are seconds.
struct PushNotificationsSettings : BaseData {
  static constexpr TableNames kNames{"Data/Tables/PushNotificationsSettings", "pushNotificationsStorage"};
  int minTimeAfterQuit = 0;
  int minTimeBetweenNotifications = 0;
  int maxDailyNotificationCount = 0;
  int timeBeforeEventEnd = 0;
  std::vector<NotificationData> notificationsData;
  FIELDS(id, minTimeAfterQuit, minTimeBetweenNotifications, maxDailyNotificationCount, timeBeforeEventEnd,
         notificationsData)
};

class PushNotificationsStorage : public BaseDataStorage<PushNotificationsSettings> {
 public:
  static PushNotificationsStorage& Get();
};
