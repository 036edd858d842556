#include <fmt/format.h>

#include "engine/base/Time.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"

namespace {

// Events from one second after 1970 to another, each in the city with its id.
using Times = std::vector<std::pair<int, int>>;

std::string Date(int time) { return fmt::format("1970-01-01 00:{:02}:{:02}", time / 60, time % 60); }

struct Calendar {
  TestHome home;
  EventScheduleController& events = EventScheduleController::Get();

  Calendar(int now, const Times& times) {
    SetTime(now);
    Utility::SetTimeDiffServer(0);
    for (int id = 1; auto [start, end] : times) {
      Give<EventScheduleStorage>(
          fmt::format(R"([{{"id":{},"startTimeDate":"{}","endTimeDate":"{}","cityNom":{}}}])", id,
                      Date(start), Date(end), id));
      ++id;
    }
  }
  void SetTime(int now) { Time::DriveByHand(now); }
  int Current() { return events.CurrentEvent() ? events.CurrentEvent()->id : 0; }
  int Next() { return events.NextEvent() ? events.NextEvent()->id : 0; }
};

}  // namespace

TEST_CASE("of the events that are open, and of those to come, the first in the table counts") {
  struct Row {
    int now;
    Times times;
    int current, next;
  };
  for (auto& [now, times, current, next] : {Row{5, {}, 0, 0},
                                            {10, {{10, 20}}, 1, 0},
                                            {20, {{10, 20}}, 0, 0},
                                            {15, {{30, 40}, {12, 20}, {10, 20}}, 2, 1},
                                            {15, {{10, 20}, {18, 30}, {20, 25}}, 1, 3},
                                            {5, {{60, 70}, {10, 20}}, 0, 1}}) {
    CAPTURE(now);
    Calendar calendar(now, times);
    CHECK(calendar.Current() == current);
    CHECK(calendar.Next() == next);
  }
}

TEST_CASE("events end and begin while their time is asked for") {
  Calendar calendar(50, {{100, 200}, {300, 400}});
  auto& events = calendar.events;
  int updates = 0;
  auto listening = events.OnUpdated.Subscribe([&] { ++updates; });
  CHECK(events.LeftTimeToEnd() == -1);
  CHECK(events.LeftTimeToStart() == 50);
  calendar.SetTime(100);
  CHECK(events.LeftTimeToEnd() == 100);
  CHECK(events.LeftTimeToStart() == -1);
  calendar.SetTime(200);
  CHECK(events.LeftTimeToEnd() == 0);
  CHECK(updates == 1);
  calendar.SetTime(201);
  CHECK(events.LeftTimeToEnd() == -1);
  CHECK(events.LeftTimeToStart() == 99);
  calendar.SetTime(305);
  CHECK(events.LeftTimeToStart() == -5);
  CHECK(events.LeftTimeToStart() == -1);
  CHECK(calendar.Current() == 2);
  CHECK(updates == 3);
}

TEST_CASE("without the backend's time no event is known") {
  TestHome home;
  Time::DriveByHand(15);
  Give<EventScheduleStorage>(
      R"([{"id":1,"startTimeDate":"1970-01-01 00:00:10","endTimeDate":"1970-01-01 00:00:20"}])");
  auto& events = EventScheduleController::Get();
  CHECK(events.LeftTimeToEnd() == -1);
  Utility::SetTimeDiffServer(2);
  CHECK(events.LeftTimeToEnd() == 3);
}

TEST_CASE("an event's rules hold only where it is played") {
  Calendar calendar(5, {});
  Give<CityStorage>(R"([{"id":1,"eventType":2,"eventId":7},{"id":2,"eventType":3}])");
  auto& events = calendar.events;
  CHECK(events.EventId() == 1);
  Give<EventScheduleStorage>(
      R"([{"id":1,"startTimeDate":"1970-01-01 00:00:01","endTimeDate":"1970-01-01 00:01:00","cityNom":1}])");
  CHECK(events.EventId() == 7);
  CHECK(events.CurrentEventType() == EEventType::Default);
  CHECK_FALSE(events.IsStoryMod());
  LevelIsInEventState::Set(true);
  CHECK(events.CurrentEventType() == EEventType::StoryMode);
  CHECK(events.IsStoryMod());
}

TEST_CASE("who is in the middle of an event stays in his city when the event moves") {
  struct Row {
    int entered, lastSeen, level, city;
  };
  for (auto [entered, lastSeen, level, city] :
       {Row{1, 15, 101, 2}, {1, 10, 101, 1}, {1, 15, 31, 1}, {1, 15, 77, 1}, {9, 15, 101, 1}}) {
    CAPTURE(entered);
    CAPTURE(lastSeen);
    CAPTURE(level);
    Calendar calendar(20, {});
    Give<CityStorage>(R"([{"id":1,"lvls":[31]},{"id":2,"lvls":[101,102],"eventType":3}])");
    PlayerUserStorage::Get().InitItems();
    auto& player = PlayerUserStorage::Get().GetData();
    player.lastPlayerEventId = entered;
    player.lastOnlineEventTime = lastSeen;
    player.eventLevel = level;
    Give<EventScheduleStorage>(
        R"([{"id":1,"startTimeDate":"1970-01-01 00:00:10","endTimeDate":"1970-01-01 00:00:40","cityNom":1}])");
    auto& event = *calendar.events.CurrentEvent();
    CHECK(event.cityNom == city);
    CHECK((event.EventType() == EEventType::Progress) == (city == 2));
  }
}
