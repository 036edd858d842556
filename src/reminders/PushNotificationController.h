// While the player is away the device reminds him. What it shall show is made up whenever he leaves, and
// taken back when he returns.
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "engine/device/LocalNotifications.h"

class PushNotificationController : Subscriber {
 public:
  static PushNotificationController& Get() { return Run::Get<PushNotificationController>(); }
  PushNotificationController();

 private:
  void RemoveAllNotifications();
  void ScheduleAllNotifications();

  std::vector<LocalNotification> _scheduledNotifications;
};
