#include "reminders/ReminderPlan.h"

#include "engine/base/Time.h"
#include "game/texts/PushNotificationsStorage.h"

namespace {

constexpr int kMinute = 60, kHour = 3600, kDay = 24 * kHour;
constexpr int START_SILENCE_TIME = 23, END_SILENCE_TIME = 8;  // hours of the player's clock

int64_t OnPlayersClock(double time) { return int64_t(time) + Time::WallClockOffset(time); }
int64_t DateOf(double time) { return OnPlayersClock(time) / kDay; }
int64_t HourOf(double time) { return OnPlayersClock(time) % kDay / kHour; }

// What is due at night waits for the morning. In some nights the clocks are changed.
double ByDay(double time) {
  if (!IsNight(time)) return time;
  int64_t untilMorning = END_SILENCE_TIME * kHour + (HourOf(time) >= START_SILENCE_TIME ? kDay : 0);
  auto morning = double(int64_t(time) - OnPlayersClock(time) % kDay + untilMorning);
  return morning + Time::WallClockOffset(time) - Time::WallClockOffset(morning);
}

}  // namespace

bool IsNight(double time) { return HourOf(time) < END_SILENCE_TIME || HourOf(time) >= START_SILENCE_TIME; }

namespace {

struct Planned : Reminder {
  explicit Planned(Reminder reminder) : Reminder(std::move(reminder)), wanted(notification.time) {
    notification.time = ByDay(wanted);
  }
  bool ComesBefore(const Planned& other) const {
    return std::pair(notification.time, -priority) < std::pair(other.notification.time, -other.priority);
  }
  bool IsTooLate(int most) const { return canVanish && notification.time - wanted > most - kMinute; }
  double wanted;
};

// Those with nothing between them keep their order.
std::vector<Planned> InOrder(std::vector<Reminder> reminders, int mostLate) {
  std::vector<Planned> all;
  for (auto& reminder : reminders) {
    Planned planned(std::move(reminder));
    bool isEnding = planned.notification.id == int(PushNotificationType::EventEndsSoon);
    if (isEnding && planned.IsTooLate(mostLate)) continue;
    auto place = std::ranges::find_if(all, [&](auto& other) { return planned.ComesBefore(other); });
    all.insert(place, std::move(planned));
  }
  return all;
}

}  // namespace

std::vector<LocalNotification> PlanReminders(std::vector<Reminder> reminders,
                                             const PushNotificationsSettings& settings) {
  std::vector<LocalNotification> plan;
  std::map<int64_t, int> countOfDate;
  double free = ByDay(Time::DeviceUtc() + settings.minTimeAfterQuit);
  for (auto& reminder : InOrder(std::move(reminders), settings.timeBeforeEventEnd)) {
    double& time = reminder.notification.time;
    time = std::max(time, free);
    free = ByDay(time + settings.minTimeBetweenNotifications);
    if (reminder.IsTooLate(settings.timeBeforeEventEnd)) continue;
    if (++countOfDate[DateOf(time)] > settings.maxDailyNotificationCount) continue;
    plan.push_back(std::move(reminder.notification));
  }
  return plan;
}
