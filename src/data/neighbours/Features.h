// What the tables, records and the application tell the features, and ask of them.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "data/base/Currency.h"
#include "data/neighbours/Upward.h"
#include "engine/base/Geometry.h"
#include "engine/base/Log.h"

struct MarathonData;
struct SecondaryEventScheduleData;

enum class QuestType;
enum class SecondaryEventType;

struct Quests : Upward<Quests> {
  virtual void RegisterEvent(QuestType, int /*index*/, double /*value*/) {}  // the player did what quests ask
};

struct ActionQuests : Upward<ActionQuests> {
  // None while no event with such quests runs.
  virtual std::optional<bool> IsQuestCompleted(int /*questId*/) { return std::nullopt; }
};

struct QuestWidgets : Upward<QuestWidgets> {
  virtual void InitQuestViewController() {}  // quest rewards were adjusted
};

struct RelicWindows : Upward<RelicWindows> {
  virtual void ResetRelicWindowOpenedTime() {}  // the relic button may show its pin again
  virtual bool IsRelicWindowOpen() { return false; }
  virtual void UpdateView() {}  // of an open one: a relic has become the player's
  virtual bool IsStaffSkinsTabOpen() { return false; }  // the uniforms' shop
};

struct LevelStaff : Upward<LevelStaff> {
  virtual void ApplySkins() {}  // dresses every worker of the level anew
};

struct SecondaryEvents : Upward<SecondaryEvents> {
  virtual void InitSecondaryEvents() {}  // their calendar's table was read or changed
  virtual void ShowSecondaryEventInfo(SecondaryEventScheduleData&) {}  // the event's introduction
  // The one whose tokens benches give, as long as its button can be seen.
  virtual SecondaryEventScheduleData* GetFillingEvent() { return nullptr; }
  virtual std::vector<SecondaryEventScheduleData*> GetActiveEvents(SecondaryEventType) { return {}; }
  virtual void LetTokensFly(int /*count*/, Vector2 /*from*/) {}  // to its button, which shows them then
};

struct ProgressEventStages : Upward<ProgressEventStages> {
  virtual void AddProgress(double) {}  // counts only while such an event is played
};

struct MarathonCalendar : Upward<MarathonCalendar> {
  virtual MarathonData* GetCurrentMarathonDay() { return nullptr; }
  virtual void InitMarathon() {}
  virtual void TryOpenIfRewardAvailable() {}
};

struct ThreeDaysWidget : Upward<ThreeDaysWidget> {
  virtual void Hide() {}  // for good
};

struct ActiveTutorial : Upward<ActiveTutorial> {
  virtual int ActiveTutorialId() { return -1; }  // of the running step
};

struct ComicsWindows : Upward<ComicsWindows> {
  virtual void ShowComicsWindow(int comicsId) { Log::Error("Nobody shows comic {}", comicsId); }
};

struct CurrencyFlights : Upward<CurrencyFlights> {
  // Lets what was given fly from there, a place on the canvas, to the HUD, which shows it then.
  virtual void CreateCurrencyTakeAnimation(CurrencyType, double /*count*/, Vector2 /*from*/) {}
};

struct ChestsOfHud : Upward<ChestsOfHud> {
  virtual void WithholdChest(int /*chestId*/, int /*count*/) {}  // shows them once they have flown there
  virtual void AddChestAfterWithhold(int /*chestId*/, int /*count*/) {}  // they have
  virtual int GetWithholdCount(int /*chestId*/) { return 0; }
};

struct BattlePassSeasons : Upward<BattlePassSeasons> {
  virtual bool AnyBattlePassWasActive() { return false; }
  virtual bool CanAddPoints() { return false; }
  virtual bool TryGetCurrentBattlePassTokenIcon(std::string& /*iconName*/) { return false; }
  virtual int GetPointsCountForBenchUpgrade() { return 0; }
};
