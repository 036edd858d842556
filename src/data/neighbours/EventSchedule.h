#pragma once
#include <cstdint>

#include "data/neighbours/Upward.h"

enum class EEventType : uint8_t { None, Default, StoryMode, Progress };

struct EventScheduleData;

// What the tables and records ask of the event calendars.
struct EventSchedule : Upward<EventSchedule> {
  virtual void Init() {}  // the main calendar's table was read or changed
  virtual EventScheduleData* CurrentEvent() { return nullptr; }
  virtual EEventType CurrentEventType() { return EEventType::Default; }
  // An event level of any kind is played. Many records exist twice: 0 for the main game, 1 for event play.
  bool IsEventPlay() { return CurrentEventType() >= EEventType::StoryMode; }
  virtual bool IsStoryMod() { return false; }  // an event level of a story event is loaded
};
