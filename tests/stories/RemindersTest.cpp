#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/device/LocalNotifications.h"
#include "engine/device/Preferences.h"
#include "engine/tasks/Application.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/days/ThreeDaysRewardUserDataStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/texts/PushNotificationsStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "stories/Player.h"
#include "ui/loader/LoaderWindow.h"

namespace {

constexpr int kHour = 3600;

void Leave(Player& player) {
  Application::Get().SetFocus(false);
  player.Wait(0.1);
}
void Return(Player& player) {
  Application::Get().SetFocus(true);
  player.Wait(3);
}

const LocalNotification* Find(int id) {
  auto& all = LocalNotifications::Get().All();
  auto found = std::ranges::find(all, id, &LocalNotification::id);
  return found == all.end() ? nullptr : &*found;
}
double HoursUntil(int id) {
  auto* notification = Find(id);
  return notification ? std::round((notification->time - Time::DeviceUtc()) / kHour * 10) / 10 : -1;
}

// Says everything, so that a test sees what there is to say.
void LiftLimits() {
  auto& settings = *PushNotificationsStorage::Get().RowToChange(0);
  settings.maxDailyNotificationCount = 99;
  settings.minTimeBetweenNotifications = 0;
}

// On New Year's Day, half an hour after that hour.
void OpenEventUntil(int hour) {
  LiftLimits();
  Give<EventScheduleStorage>(
      fmt::format(R"([{{"id": 1, "cityNom": 101, "startTimeDate": "2025-12-01 00:00:00",
                        "endTimeDate": "2026-01-01 {:02}:30:00"}}])",
                  hour));
  EventScheduleController::Get().Init();
  LockedButtonController::Get().OpenButtonSilently(TutorialUnlockButtonType::EventButton);
}

}  // namespace

TEST_CASE("who stays away is reminded, until he comes back") {
  Player player(Player::kNewYear + 10 * kHour);
  CHECK(LocalNotifications::Get().All().empty());
  Leave(player);
  CHECK(HoursUntil(1003) == 72);
  CHECK(HoursUntil(1007) == 7 * 24);
  CHECK(Find(1007)->text == "7 days on its hook, and freshly ironed.");
  player.Wait(80 * kHour, kHour);
  player.backend.Behave("ping", {.delaySeconds = 1, .times = 1});
  Application::Get().SetFocus(true);
  player.Wait(0.1);
  Leave(player);  // before the backend has told the time
  CHECK_FALSE(Find(1003));
  CHECK(Find(1007));
  player.Kill();
  player.Start();
  CHECK(Find(1007));  // he may leave again while the game still loads
  player.WaitForStart();
  CHECK(LocalNotifications::Get().All().empty());

  Preferences::Get().SetInt("notification_is_on", 0);
  Leave(player);
  CHECK(LocalNotifications::Get().All().empty());
}

TEST_CASE("there is something to come back for") {
  Player player(Player::kNewYear + 10 * kHour);
  LiftLimits();
  Give<EventScheduleStorage>(R"([{"id": 1, "cityNom": 101, "startTimeDate": "2025-12-01 00:00:00",
                                  "endTimeDate": "2026-01-02 04:00:00"},
                                 {"id": 2, "cityNom": 102, "startTimeDate": "2026-01-02 10:00:00",
                                  "endTimeDate": "2026-01-20 00:00:00"}])");
  EventScheduleController::Get().Init();
  PlayerUserStorage::Get().GetData().level = 3;  // from there on gems are free
  using enum TutorialUnlockButtonType;
  for (auto type : {EventButton, ShopButton, MarathonButton})
    LockedButtonController::Get().OpenButtonSilently(type);
  int now = Utility::GetUnixTime();
  PlayerUserStorage::Get().TryUpdateThreeDayFirstTakeTime(now);
  for (auto [gift, hours] : {std::pair(1, 5), std::pair(2, 73)})
    ThreeDaysRewardUserDataStorage::Get().GetDataOrCreateNew(gift, true)->nextTakeTime = now + hours * kHour;
  ShopSlotUserDataStorage::Get().GetDataOrCreateNew(59, true)->lastBuyTime = now - 10 * kHour;
  Leave(player);
  CHECK(HoursUntil(0) == 24);
  CHECK(Find(0)->text == "Cake days is open. Your table is ready!");
  CHECK(HoursUntil(4) == 6);
  CHECK(Find(4)->text == "Night market: closing soon. Pick up your prizes!");
  CHECK(HoursUntil(6) == 22);   // at midnight, so in the morning
  CHECK(HoursUntil(7) == 35);   // the hour before the night in which the gift goes
  CHECK(HoursUntil(10) == 10);  // ten of the twenty hours have passed
  CHECK(HoursUntil(11) == 5);
  CHECK_FALSE(Find(12));  // the gift basket is gone by then
  CHECK_FALSE(Find(2));   // the free chest is still there

  // In the event, too, where it has no button
  Return(player);
  LevelController::Get().SwitchEventState(false);
  REQUIRE(WaitFor([] { return LevelIsInEventState::IsInEvent() && !LoaderWindow::Get(); }, 1 / 30.));
  player.Wait(2);
  ThreeDaysRewardUserDataStorage::Get().GetDataOrCreateNew(1, true)->notifIsActive = false;
  Leave(player);
  CHECK_FALSE(Find(11));  // the player has turned its bell off
  CHECK(HoursUntil(4) == 6);
  CHECK(Find(4)->text == "Night market: closing soon. Pick up your prizes!");
  CHECK(Find(0)->text == "Cake days is open. Your table is ready!");
}

TEST_CASE("of an end that is near the player hears once, but not in the morning after it") {
  for (auto [leavesAt, hours] : {std::pair{10, 1}, {5, -1}}) {
    CAPTURE(leavesAt);
    Player player(Player::kNewYear + leavesAt * kHour);
    OpenEventUntil(leavesAt + 2);
    Leave(player);
    CHECK(HoursUntil(4) == hours);
    Application::Get().SetPaused(true);
    Application::Get().Quit();
    CHECK(HoursUntil(4) == hours);
  }
}

TEST_CASE("who only watches a video hears later that the event ends, and once") {
  Player player(Player::kNewYear + 10 * kHour);
  OpenEventUntil(15);
  Leave(player);
  Return(player);
  Leave(player);
  CHECK(HoursUntil(4) == 1);
  player.Wait(2 * kHour, kHour);
  Return(player);
  Leave(player);
  CHECK(HoursUntil(4) == -1);
}
