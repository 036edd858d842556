#pragma once
#include "engine/base/Event.h"
#include "game/restaurants/EventScheduleStorage.h"

struct CityData;

// The calendar of the main events: when which event city is open.
class EventScheduleController : Subscriber {
 public:
  static EventScheduleController& Get();
  EventScheduleController();

  Event<> OnUpdated;  // the events were looked up anew: others may have taken their place

  void Init() { UpdateInfo(); }  // the schedule was read or changed

  // As they were found last. Asking for the time that is left notices when one ends or begins.
  const EventScheduleData* CurrentEvent() const { return currentEvent; }
  const EventScheduleData* NextEvent() const { return nextEvent; }
  bool IsEventActive() const { return currentEvent; }
  int LeftTimeToEnd();    // seconds; -1: no event is running
  int LeftTimeToStart();  // seconds; below 0: one is running, or none will come

  const CityData* CurrentEventCityData() const;
  int EventId() const;  // the city's, 1 without an event

  // What is played, not what is open: Default in the main game.
  EEventType CurrentEventType() const;
  bool IsStoryMod() const { return CurrentEventType() == EEventType::StoryMode; }
  bool IsProgressEvent() const { return CurrentEventType() == EEventType::Progress; }
  // An event level of any kind is played. Many records exist twice: 0 for the main game, 1 for event play.
  bool IsEventPlay() const { return CurrentEventType() >= EEventType::StoryMode; }

 private:
  void UpdateInfo();

  const EventScheduleData* currentEvent = nullptr;
  const EventScheduleData* nextEvent = nullptr;
  bool _isInitialized = false;
};
