// Moves reminders to times at which the player likes to hear from the game: by day, well apart and not too
// many.
#pragma once
#include <vector>

#include "engine/device/LocalNotifications.h"

struct PushNotificationsSettings;

bool IsNight(double time);  // on the player's clock: nobody is woken up

struct Reminder {
  LocalNotification notification;  // its time is when there is something to tell
  int priority = 0;                // of two at the same moment the larger one comes first
  bool canVanish = false;          // says nothing any more when it comes much later
};

// For a player who leaves now. In the order of their times.
std::vector<LocalNotification> PlanReminders(std::vector<Reminder> reminders,
                                             const PushNotificationsSettings& settings);
