#include "engine/device/LocalNotifications.h"

#include <ctime>

#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/device/DeviceFolders.h"

namespace {

std::string ForPeople(double time) {
  std::time_t local = std::time_t(time) + Time::ZoneOffset();
  std::tm parts{};
  gmtime_r(&local, &parts);
  char text[32];
  std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts);
  return text;
}

}  // namespace

LocalNotifications::LocalNotifications() : path(Run::Get<DeviceFolders>().PathOf("notifications.json")) {
  auto text = path.empty() ? std::nullopt : ReadFile(path);
  if (!text) return;
  try {
    ReadFromJson(*text, state);
  } catch (const std::exception& failure) {
    Log::Warning("{}: {}", path, failure.what());
  }
}

void LocalNotifications::AddChannel(NotificationChannel channel) {
  std::erase_if(state.channels, [&](auto& other) { return other.id == channel.id; });
  state.channels.push_back(std::move(channel));
  Save();
}

void LocalNotifications::Schedule(LocalNotification notification) {
  std::erase_if(state.notifications, [&](auto& other) { return other.id == notification.id; });
  notification.due = ForPeople(notification.time);
  state.notifications.push_back(std::move(notification));
  Save();
}

void LocalNotifications::RemoveAll() {
  state.notifications.clear();
  Save();
}

void LocalNotifications::Save() const {
  if (!path.empty()) WriteFile(path, Json::parse(ToJson(state)).dump(2));  // a line for each value
}
