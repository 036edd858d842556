#include <doctest/doctest.h>
#include <fmt/format.h>

#include "TestHome.h"
#include "engine/base/Time.h"
#include "game/restaurants/EventScheduleStorage.h"
#include "game/texts/PushNotificationsStorage.h"
#include "reminders/ReminderPlan.h"

namespace {

constexpr int kHour = 3600, kZone = 2 * kHour;
constexpr int kEventEnds = int(PushNotificationType::EventEndsSoon);

// Hours since midnight, by the player's clock. Midnight is that of the day on which he leaves.
double At(double hours) { return 1767225600 - kZone + hours * kHour; }

struct Wanted {
  int id = 0;
  double hours = 0;
  int priority = 0;
  bool canVanish = false;
};

// What comes of them for a player who leaves at that hour: "3 at 12:00, 5 at 32:00".
std::string Plan(double hoursNow, const std::vector<Wanted>& wanted) {
  Run run;
  Time::DriveByHand(At(hoursNow), kZone);
  PushNotificationsSettings settings;
  settings.minTimeAfterQuit = kHour;
  settings.minTimeBetweenNotifications = 2 * kHour;
  settings.maxDailyNotificationCount = 2;
  settings.timeBeforeEventEnd = 4 * kHour;
  std::vector<Reminder> reminders;
  for (auto& one : wanted)
    reminders.push_back({{.id = one.id, .time = At(one.hours)}, one.priority, one.canVanish});
  std::string plan;
  for (auto& notification : PlanReminders(reminders, settings)) {
    int minutes = int((notification.time - At(0)) / 60 + .5);
    plan += fmt::format("{}{} at {}:{:02}", plan.empty() ? "" : ", ", notification.id, minutes / 60,
                        minutes % 60);
  }
  return plan;
}

}  // namespace

TEST_CASE("nobody is woken up by a reminder, or hears of many at once") {
  CHECK(Plan(10, {{1, 23.5}}) == "1 at 32:00");
  CHECK(Plan(10, {{1, 27}}) == "1 at 32:00");
  CHECK(Plan(10, {{1, 22 + 59 / 60.}}) == "1 at 22:59");
  CHECK(Plan(10, {{1, 10}}) == "1 at 11:00");
  CHECK(Plan(22.5, {{1, 22.5}}) == "1 at 32:00");
  CHECK(Plan(10, {{1, 15, 5}, {2, 15, 9}, {3, 14}}) == "3 at 14:00, 2 at 16:00");  // the most of a day
  CHECK(Plan(10, {{1, 24, 5}, {2, 25, 5}, {3, 26, 9}}) == "3 at 32:00, 1 at 34:00");
  CHECK(Plan(10, {{1, 12}, {2, 13}, {3, 14}, {4, 15}, {5, 40}}) == "1 at 12:00, 2 at 14:00, 5 at 40:00");
}

TEST_CASE("in summer the player sleeps by his clock too") {
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", true);
  tzset();
  Run run;
  PushNotificationsSettings settings;
  settings.maxDailyNotificationCount = 9;
  settings.timeBeforeEventEnd = 24 * kHour;
  constexpr double kJuly = 4086547200, kClocksGoBack = 4096569600;  // the midnights, UTC, of days in 2099
  struct Case {
    double wanted, comes;
  };
  for (auto [wanted, comes] :
       {Case{kJuly + 20.5 * kHour, kJuly + 20.5 * kHour}, Case{kJuly + 21.5 * kHour, kJuly + 30 * kHour},
        Case{kClocksGoBack - 2.5 * kHour, kClocksGoBack + 7 * kHour}}) {
    auto plan = PlanReminders({{{.id = 1, .time = wanted}, 0, false}}, settings);
    REQUIRE(plan.size() == 1);
    CHECK(plan[0].time == comes);
  }
  setenv("TZ", "UTC", true);
  tzset();
}

TEST_CASE("what comes too late to be of use isn't said") {
  CHECK(Plan(10, {{kEventEnds, 27, 0, true}}) == "");
  CHECK(Plan(10, {{kEventEnds, 29, 0, true}}) == "4 at 32:00");
  CHECK(Plan(22.5, {{11, 22.6, 0, true}, {12, 22.6}}) == "12 at 34:00");
  // It leaves its place to others
  CHECK(Plan(10, {{kEventEnds, 27, 9, true}, {2, 32}, {3, 34}}) == "2 at 32:00, 3 at 34:00");
}

TEST_CASE("players in all time zones hear that an event ends") {
  TestHome home;
  PushNotificationsStorage::Get().InitItems();
  EventScheduleStorage::Get().InitItems();
  auto& settings = *PushNotificationsStorage::Get().GetObjectByID(0);
  double end = (*EventScheduleStorage::Get().All().begin()).EndTime();
  for (int zone = -11; zone <= 13; ++zone) {
    CAPTURE(zone);
    Time::DriveByHand(end - 24 * kHour, zone * kHour);
    LocalNotification closing{.id = kEventEnds, .time = end - settings.timeBeforeEventEnd};
    auto plan = PlanReminders({{closing, 0, true}}, settings);
    REQUIRE(plan.size() == 1);
    CHECK(plan[0].time < end);
  }
}
