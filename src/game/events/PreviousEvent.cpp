#include "game/events/PreviousEvent.h"

#include <algorithm>

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "game/base/ServerTime.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/ActionController.h"
#include "game/events/progress/ProgressEventInvestorUserStorage.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/player/Tutorial.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/quests/QuestUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/LevelUserStorage.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "game/rewards/RewardController.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/visitors/InvestorUserStorage.h"

namespace {

// Where he played: the schedule can have moved the event since, or have lost it.
const CityData* FindCity(const PlayerUserData& player) {
  auto& cities = CityStorage::Get();
  auto* event = EventScheduleStorage::Get().GetObjectByID(player.currentEventId);
  bool hasPlayed = !event || player.lastPlayerEventId == event->id;
  auto* playersCity = hasPlayed ? cities.GetCityDataByLevel(player.eventLevel) : nullptr;
  return playersCity || !event ? playersCity : cities.GetObjectByID(event->cityNom);
}

// Before the event is wiped: its tokens count, and how far its stages are.
void ReadResults(const PlayerUserData& player, EventResults& results) {
  if (!results.city) return;
  results.completedQuests = player.lastCompletedEventQuest;
  results.questPrizes = ActionController::PrizesOf(results.city->actionId, results.completedQuests);
  if (results.city->eventType != EEventType::Progress) return;
  auto* event = ProgressEventStorage::Get().GetById(results.city->eventId);
  if (!event) return;
  results.tokens = player.myCurrencyEssence;
  results.gems = event->GemsFor(results.tokens.count);
  int finished = std::min(ProgressEventUserStorage::Get().GetData().Stage() - 1, event->StagesCount());
  results.rewards = ProgressEventStorage::Get().GetRewardsByIdAndStage(event->id, finished);
  if (finished > 0) StatHelper::ProgressEventRewardStat("GetReward", finished, player.lastPlayerEventId);
}

void Grant(EventResults& results) {
  RewardController::Reward(results.rewards, "ProgressEventRewardWindow");
  if (results.gems <= 0) return;
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, results.gems, "tokenToHard");
  StatHelper::SendGetHardStat("MineCompensation", results.gems);
}

// The next event with stages explains itself again, unless once is enough.
void ResetTutorial(const CityData& city) {
  auto* event =
      city.eventType == EEventType::Progress ? ProgressEventStorage::Get().GetById(city.eventId) : nullptr;
  if (!event || event->oneTimeTutorial) return;
  for (Lesson lesson : event->tutorialSteps) TutorialUserDataStorage::Get().ResetStep(lesson);
}

void WipeCity(const CityData& city) {
  for (auto& slot : ShopSlotDataStorage::Get().All()) {
    if (slot.connectedEventCity == city.id)
      ShopSlotUserDataStorage::Get().GetDataOrCreateNew(slot.id, true)->Reset();
  }
  ActionUserStorage::Get().RemoveItem(city.actionId);
}

void WipePreviousEventUserData(PlayerUserData& player, const CityData* city) {
  Log::Warning("Start Wipe Previous Event");
  if (city) WipeCity(*city);
  auto levels = city ? city->lvls : std::vector<int>();
  if (!Contains(levels, player.eventLevel)) levels.push_back(player.eventLevel);
  for (int level : levels) WipeLevel(level);

  EquipmentUserStorage::Get().WipeTemporaryClothes();
  InvestorUserStorage::Get().GetDataOrCreateNew(0, true)->isInEventLevel = false;
  ProgressEventUserStorage::Get().ClearTable();
  ProgressEventInvestorUserStorage::Get().ClearTable();
  ProgressEventManagerUserStorage::Get().ClearTable();

  auto& players = PlayerUserStorage::Get();
  players.WipeEventTokens();
  players.WipeTemporarryChests();
  player.lastOnlineEventTime = player.currentEventId = player.lastPlayerEventId = 0;
  player.lastCompletedEventQuest = 0;
  players.UpdateItem(player);
}

}  // namespace

void WipeLevel(int levelId) {
  LevelUserStorage::Get().RemoveItem(levelId);
  auto* level = LevelStorage::Get().GetObjectByID(levelId);
  if (!level) return;
  for (int upgrade : level->upgrades) UpgradeUserStorage::Get().RemoveItem(upgrade);
  for (int pool : level->questPools) QuestUserStorage::Get().WipePool(pool);
}

bool IsPreviousEventOver() {
  constexpr int kNone = 0, kNeverPlayed = -1;
  auto& player = PlayerUserStorage::Get();
  if (!player.IsInited() || !Utility::IsSetTimeDiffServer()) return false;
  auto& events = EventScheduleController::Get();
  int current = events.LeftTimeToEnd() >= 0 ? events.CurrentEvent()->id : kNone;
  auto isOver = [&](int event) {
    // One whose date is mistyped goes on until the next one begins.
    auto* row = EventScheduleStorage::Get().GetObjectByID(event);
    if (current == kNone && row && row->EndTime() <= row->StartTime()) return false;
    return event != kNone && event != kNeverPlayed && event != current;
  };
  return isOver(player.GetData().currentEventId) || isOver(player.GetData().lastPlayerEventId);
}

EventResults EndPreviousEvent() {
  auto& player = PlayerUserStorage::Get().GetData();
  EventResults results;
  results.city = FindCity(player);
  DBHelper::AllOrNothing([&] {
    ReadResults(player, results);
    Grant(results);
    if (results.city) ResetTutorial(*results.city);
    WipePreviousEventUserData(player, results.city);
  });
  PlayerHelper::Get().Init();  // its event tokens are gone too
  EventScheduleController::Get().Init();
  Tutorial::Get().TryReInit();
  return results;
}
