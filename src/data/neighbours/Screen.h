#pragma once
#include "data/neighbours/Upward.h"

struct MarathonData;
struct SecondaryEventScheduleData;

// What the tables and records tell the screen and the features on it.
struct Screen {
  virtual ~Screen() = default;
  virtual void InitQuestViewController() {}     // quest rewards were adjusted
  virtual void ResetRelicWindowOpenedTime() {}  // the relic button may show its pin again
  virtual bool IsRelicWindowOpen() { return false; }
  virtual void ApplySkins() {}  // dresses every worker of the level anew
  virtual void ShowSecondaryEventInfo(SecondaryEventScheduleData&) {}  // the event's introduction
  virtual MarathonData* GetCurrentMarathonDay() { return nullptr; }
  virtual void InitMarathon() {}
  virtual bool AnyBattlePassWasActive() { return false; }
};
