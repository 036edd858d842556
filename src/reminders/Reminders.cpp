#include "reminders/Reminders.h"

#include "engine/base/Time.h"
#include "engine/device/Preferences.h"
#include "game/base/ServerTime.h"
#include "game/chests/FreeChestWatchUserStorage.h"
#include "game/conditions/SmartActivatorHelper.h"
#include "game/days/ThreeDaysRewardController.h"
#include "game/days/ThreeDaysRewardDataStorage.h"
#include "game/days/ThreeDaysRewardUserDataStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/texts/Localization.h"
#include "game/texts/PushNotificationsStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/Manager.h"
#include "shop/AfkController.h"

using enum TutorialUnlockButtonType;

namespace {

constexpr int kHour = 3600, kDay = 24 * kHour;
constexpr const char* NOTIFICATION_EVENT_ID_KEY = "event_end_notification";

// There is nothing to wait for where no time is given.
using SecondsUntil = std::optional<int>;

// In an event the way home stands in the place of the event's button.
bool IsOpen(TutorialUnlockButtonType type) {
  return (type == EventButton && LevelIsInEventState::IsInEvent()) ||
         LockedButtonController::Get().IsButtonsUnlocked(type);
}

// A row of the table on its way to the player. Events put in their own picture and words.
struct Message {
  NotificationData row;
  std::string value;  // for {0} in the text

  void TellOf(const EventScheduleData& event, int CityData::* ownText, int usualText) {
    auto* city = CityStorage::Get().GetObjectByID(event.cityNom);
    if (!city) return;
    if (!city->notificationIcon.empty()) row.largeIcon = city->notificationIcon;
    row.textLocalizationId = city->*ownText != 0 ? city->*ownText : usualText;
    if (city->*ownText == 0) value = Utility::Translate(city->name);
  }

  Reminder In(double seconds, int id, bool canVanish) const {
    auto text = value.empty() ? Utility::Translate(row.textLocalizationId)
                              : Utility::Translate(row.textLocalizationId, {value});
    return {.notification = {.id = id,
                             .time = Time::DeviceUtc() + seconds,
                             .title = Utility::Translate(row.titleLocalizationId),
                             .text = std::move(text),
                             .smallIcon = row.smallIcon,
                             .largeIcon = row.largeIcon},
            .priority = row.priority,
            .canVanish = canVanish};
  }
};

SecondsUntil EventBegins(Message& message) {
  constexpr int DEFAULT_EVENT_TITLE_LOCAL = 1168;
  auto* next = EventScheduleController::Get().NextEvent();
  if (!IsOpen(EventButton) || !next) return {};
  message.TellOf(*next, &CityData::eventStartNotificationLocalizationId, DEFAULT_EVENT_TITLE_LOCAL);
  return next->StartTime() - Utility::GetUnixTime();
}

// Of the event that runs, or else of the next one. When its end is near already the player hears of it only
// once, as soon as he may.
SecondsUntil EventClosesSoon(Message& message, const PushNotificationsSettings& settings) {
  auto& events = EventScheduleController::Get();
  auto* event = events.CurrentEvent() ? events.CurrentEvent() : events.NextEvent();
  if (!IsOpen(EventButton) || !event) return {};
  message.TellOf(*event, &CityData::eventEndNotificationLocalizationId, message.row.textLocalizationId);
  int left = event->EndTime() - Utility::GetUnixTime(), wait = left - settings.timeBeforeEventEnd;
  if (wait > 0) return wait;
  auto& preferences = Preferences::Get();
  if (left < settings.minTimeAfterQuit || preferences.GetInt(NOTIFICATION_EVENT_ID_KEY) == event->id)
    return {};
  preferences.SetInt(NOTIFICATION_EVENT_ID_KEY, event->id);
  return wait;
}

SecondsUntil TillIsFull() {
  bool earns = PlayerHelper::Get().LvlReached(AfkController::MIN_LEVEL_FOR_OPENING) && Manager::Get() &&
               Manager::Get()->AnyTableIsOpenned();
  if (!earns) return {};
  return AfkController::CalculateMaxAfkTime();
}

// What was taken today is there again tomorrow; what lies there already needs no reminder.
SecondsUntil DayAfter(int taken) {
  if (taken == 0) return {};
  return Utility::GetDailyUpdateTime(taken);
}

int LastFreeSpin() {
  constexpr int kUsual = 2, kForTickets = 0;
  int wheel = PlayerUserStorage::Get().IsTicketsAvailable() ? kForTickets : kUsual;
  auto* record = WheelOfFortuneUserStorage::Get().All().Find(wheel);
  return record ? record->lastFreeRotationTime : 0;
}

int UntilTomorrow() { return Utility::GetStartOfNextDay() - Utility::GetUnixTime(); }

// Two hours before tomorrow's gift is gone, or an hour before the night in which it goes.
int UntilTomorrowsGiftGoes() {
  int end = Utility::GetStartOfNextDay() + kDay, last = end;
  while (IsNight(last)) last -= kHour;
  return last - (last == end ? 2 : 1) * kHour - Utility::GetUnixTime();
}

// Where no slot has given any yet, they may be there when the player comes back.
SecondsUntil FreeGems() {
  if (!FeaturesDisablingStorage::Get().IsFreeHardSlotAvailable()) return {};
  for (auto& slot : ShopSlotDataStorage::Get().All()) {
    if (slot.rewardType != SlotRewardType::Hard || slot.slotType != ShopSlotType::Free) continue;
    auto* record = ShopSlotUserDataStorage::Get().GetDataOrCreateNew(slot.id, false);
    if (!record || !SmartActivatorHelper::Get().CheckSmartActivator(slot.activatorId)) continue;
    int left = record->lastBuyTime + slot.restartTime - Utility::GetUnixTime();
    return left >= 0 ? SecondsUntil(left) : std::nullopt;
  }
  return 0;
}

SecondsUntil ThereIsNews(Message& message, const PushNotificationsSettings& settings) {
  using enum PushNotificationType;
  switch (message.row.type) {
    case EventStart:
      return EventBegins(message);
    case EventEndsSoon:
      return EventClosesSoon(message, settings);
    case AfkFull:
      return TillIsFull();
    case FreeChest:
      if (IsOpen(ShopButton)) return DayAfter(FreeChestWatchUserStorage::Get().GetFreeChestFreeTakeTime(0));
      break;
    case FreeWheelOfFortune:
      if (IsOpen(WheelOfFortuneButton)) return DayAfter(LastFreeSpin());
      break;
    case StartOfMarathonDay:
      if (IsOpen(MarathonButton)) return UntilTomorrow();
      break;
    case EndOfMarathonDay:
      if (IsOpen(MarathonButton)) return UntilTomorrowsGiftGoes();
      break;
    case FreeHardReset:
      return FreeGems();
    case AfkDays:
      message.value = std::to_string(message.row.value);
      return message.row.value * kDay;
    case ThreeDaysRewardBoost:
    case ThreeDaysRewardChest:
      break;  // each gift has its own time
  }
  return {};
}

int IdOf(const NotificationData& row) {
  constexpr int AFK_DAYS_ID = 1000;
  return row.type == PushNotificationType::AfkDays ? AFK_DAYS_ID + row.value : int(row.type);
}

// The gifts of the basket that the player wants to hear of.
void CollectGifts(const std::vector<NotificationData>& rows, std::vector<Reminder>& reminders) {
  int id = int(std::ranges::max(rows, {}, &NotificationData::type).type);
  int now = Utility::GetUnixTime();
  for (auto& record : ThreeDaysRewardUserDataStorage::Get().All()) {
    bool comes = record.nextTakeTime > now && record.nextTakeTime < ThreeDaysRewardController::EndTime();
    auto* gift = ThreeDaysRewardDataStorage::Get().GetObjectByID(record.id);
    if (!record.notifIsActive || !comes || !gift) continue;
    auto row = std::ranges::find(rows, gift->notificationType, &NotificationData::type);
    if (row != rows.end()) reminders.push_back(Message{*row, {}}.In(record.nextTakeTime - now, ++id, true));
  }
}

}  // namespace

std::vector<Reminder> CollectReminders(const PushNotificationsSettings& settings) {
  std::vector<Reminder> reminders;
  auto& rows = settings.notificationsData;
  if (rows.empty()) return reminders;
  for (auto& row : rows) {
    Message message{row, {}};
    auto wait = ThereIsNews(message, settings);
    bool canVanish = row.type == PushNotificationType::EventEndsSoon;  // and comes late rather than never
    if (wait && (*wait >= 0 || canVanish)) reminders.push_back(message.In(*wait, IdOf(row), canVanish));
  }
  CollectGifts(rows, reminders);
  return reminders;
}

void TakeBack(const LocalNotification& unseen) {
  if (unseen.id == int(PushNotificationType::EventEndsSoon))
    Preferences::Get().SetInt(NOTIFICATION_EVENT_ID_KEY, 0);
}
