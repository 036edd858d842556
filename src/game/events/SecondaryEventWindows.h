#pragma once
#include "engine/base/Geometry.h"
#include "engine/base/Upward.h"

struct SecondaryEventScheduleData;

struct SecondaryEventWindows : Upward<SecondaryEventWindows> {
  virtual void ShowSecondaryEventInfo(const SecondaryEventScheduleData&) {}  // the event's introduction
  // Tokens that were given fly to the event's button, which counts them then.
  virtual void LetTokensFly(int /*count*/, Vector2 /*from*/) {}
};
