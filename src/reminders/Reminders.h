// What the player may want to come back for.
#pragma once
#include "reminders/ReminderPlan.h"

// Reckons by the backend's time, which must be known.
std::vector<Reminder> CollectReminders(const PushNotificationsSettings& settings);

// The player is back before its time, if only from a video. What is said once can still be said.
void TakeBack(const LocalNotification& unseen);
