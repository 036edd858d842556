// Messages that the system shows at their time, also while the game is not running. Here they stand in the
// file notifications.json of the persistent folder, for whoever wants to show or check them.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Run.h"
#include "engine/device/KeptRecord.h"

struct NotificationChannel {
  std::string id, name, description;
  int importance = 3;  // 0 is never shown, 5 is loud
  FIELDS(id, name, description, importance)
};

struct LocalNotification {
  int id = 0;
  std::string channel;
  double time = 0;  // when it is due: seconds since 1970, by the device's clock
  std::string title, text, smallIcon, largeIcon;
  std::string due;  // the same time for people, in the device's zone; filled in by Schedule
  FIELDS(id, channel, due, time, title, text, smallIcon, largeIcon)
};

class LocalNotifications {
 public:
  static LocalNotifications& Get() { return Run::Get<LocalNotifications>(); }

  void AddChannel(NotificationChannel channel);
  void Schedule(LocalNotification notification);  // takes the place of one with the same id
  void RemoveAll();                               // those to come and those on the screen

  const std::vector<LocalNotification>& All() const { return state->notifications; }
  std::optional<int> openedGame;  // the id of the one that the player tapped to come here

 private:
  struct State {
    std::vector<NotificationChannel> channels;
    std::vector<LocalNotification> notifications;
    FIELDS(channels, notifications)
  };
  KeptRecord<State> state{"notifications.json"};
};
