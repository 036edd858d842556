#pragma once
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Upward.h"

struct SecondaryEventScheduleData;
enum class SecondaryEventType;

struct SecondaryEvents : Upward<SecondaryEvents> {
  virtual void InitSecondaryEvents() {}  // their calendar's table was read or changed
  virtual void ShowSecondaryEventInfo(SecondaryEventScheduleData&) {}  // the event's introduction
  // The one whose tokens benches give, as long as its button can be seen.
  virtual SecondaryEventScheduleData* GetFillingEvent() { return nullptr; }
  virtual std::vector<SecondaryEventScheduleData*> GetActiveEvents(SecondaryEventType) { return {}; }
  virtual void LetTokensFly(int /*count*/, Vector2 /*from*/) {}  // to its button, which shows them then
};
