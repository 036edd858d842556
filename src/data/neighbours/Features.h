// What the tables, records and the application tell the features, and ask of them.
#pragma once
#include "data/neighbours/Upward.h"

struct MarathonData;
struct SecondaryEventScheduleData;

struct QuestWidgets : Upward<QuestWidgets> {
  virtual void InitQuestViewController() {}  // quest rewards were adjusted
};

struct RelicWindows : Upward<RelicWindows> {
  virtual void ResetRelicWindowOpenedTime() {}  // the relic button may show its pin again
  virtual bool IsRelicWindowOpen() { return false; }
};

struct LevelStaff : Upward<LevelStaff> {
  virtual void ApplySkins() {}  // dresses every worker of the level anew
};

struct SecondaryEvents : Upward<SecondaryEvents> {
  virtual void InitSecondaryEvents() {}  // their calendar's table was read or changed
  virtual void ShowSecondaryEventInfo(SecondaryEventScheduleData&) {}  // the event's introduction
};

struct MarathonCalendar : Upward<MarathonCalendar> {
  virtual MarathonData* GetCurrentMarathonDay() { return nullptr; }
  virtual void InitMarathon() {}
};

struct ThreeDaysCalendar : Upward<ThreeDaysCalendar> {
  virtual void InitThreeDaysReward() {}
};

struct WheelCalendar : Upward<WheelCalendar> {
  virtual int GetWheelOfFortuneId() { return 0; }
};

struct BattlePassSeasons : Upward<BattlePassSeasons> {
  virtual bool AnyBattlePassWasActive() { return false; }
};
