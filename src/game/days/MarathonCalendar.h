#pragma once
#include "engine/base/Upward.h"

struct MarathonData;

struct MarathonCalendar : Upward<MarathonCalendar> {
  virtual MarathonData* GetCurrentMarathonDay() { return nullptr; }
  virtual void InitMarathon() {}
  virtual void TryOpenIfRewardAvailable() {}
};
