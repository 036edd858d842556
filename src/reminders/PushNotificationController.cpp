#include "reminders/PushNotificationController.h"

#include "app/ApplicationController.h"
#include "engine/base/Time.h"
#include "game/base/ServerTime.h"
#include "game/base/StartsWith.h"
#include "game/player/StatHelper.h"
#include "game/texts/PushNotificationsStorage.h"
#include "reminders/Reminders.h"
#include "settings/SettingsWindow.h"

// Whoever leaves while the game is loading keeps the reminders that he has.
STARTS_WITH(Play, PushNotificationController::Get())

static constexpr const char* NOTIFICATION_CHANNEL = "default_channel";

PushNotificationController::PushNotificationController() {
  LocalNotifications::Get().AddChannel({.id = NOTIFICATION_CHANNEL,
                                        .name = "Default Channel",
                                        .description = "Generic notifications",
                                        .importance = 3});
  auto& application = *ApplicationController::Get();
  application.OnAppResume.Subscribe(
      this, [this](bool isThere) { isThere ? RemoveAllNotifications() : ScheduleAllNotifications(); });
  application.OnAppQuit.Subscribe(this, [this] { ScheduleAllNotifications(); });
  RemoveAllNotifications();
}

void PushNotificationController::RemoveAllNotifications() {
  auto& device = LocalNotifications::Get();
  if (auto opened = std::exchange(device.openedGame, {})) {
    StatHelper::SendEnteredNotificationId(std::to_string(*opened));
  }
  for (auto& notification : device.All()) {
    if (notification.time > Time::DeviceUtc()) TakeBack(notification);
  }
  device.RemoveAll();
}

// The backend's time is forgotten as soon as he is away. If he leaves again before it is back, or quits, what
// was made up before still holds, but for what is past.
void PushNotificationController::ScheduleAllNotifications() {
  if (!SettingsWindow::IsOnNotifications()) return;
  if (Utility::IsSetTimeDiffServer()) {
    auto& settings = *PushNotificationsStorage::Get().GetObjectByID(0);
    _scheduledNotifications = PlanReminders(CollectReminders(settings), settings);
  }
  std::erase_if(_scheduledNotifications, [](auto& one) { return one.time <= Time::DeviceUtc(); });
  for (auto& notification : _scheduledNotifications) {
    notification.channel = NOTIFICATION_CHANNEL;
    LocalNotifications::Get().Schedule(notification);
  }
}
