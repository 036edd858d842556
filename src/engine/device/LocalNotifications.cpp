#include "engine/device/LocalNotifications.h"

#include <ctime>

#include "engine/base/Time.h"

namespace {

std::string ForPeople(double time) {
  std::time_t local = std::time_t(time) + Time::WallClockOffset(time);
  std::tm parts{};
  gmtime_r(&local, &parts);
  char text[32];
  std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts);
  return text;
}

}  // namespace

void LocalNotifications::AddChannel(NotificationChannel channel) {
  std::erase_if(state->channels, [&](auto& other) { return other.id == channel.id; });
  state->channels.push_back(std::move(channel));
  state.Save();
}

void LocalNotifications::Schedule(LocalNotification notification) {
  std::erase_if(state->notifications, [&](auto& other) { return other.id == notification.id; });
  notification.due = ForPeople(notification.time);
  state->notifications.push_back(std::move(notification));
  state.Save();
}

void LocalNotifications::RemoveAll() {
  state->notifications.clear();
  state.Save();
}
