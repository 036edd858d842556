#include "game/events/PreviousEvent.h"

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/EventScheduleController.h"
#include "game/events/progress/ProgressEventInvestorUserStorage.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/ActionUserStorage.h"
#include "game/quests/QuestUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/LevelUserStorage.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/visitors/InvestorUserStorage.h"

namespace {

// Also after the event's row has left the schedule.
const CityData* FindCity(const PlayerUserData& player) {
  auto& cities = CityStorage::Get();
  auto* event = EventScheduleStorage::Get().GetObjectByID(player.currentEventId);
  return event ? cities.GetObjectByID(event->cityNom) : cities.GetCityDataByLevel(player.eventLevel);
}

void WipeCity(const CityData& city) {
  for (auto& slot : ShopSlotDataStorage::Get().All()) {
    if (slot.connectedEventCity == city.id)
      ShopSlotUserDataStorage::Get().GetDataOrCreateNew(slot.id, true)->Reset();
  }
  ActionUserStorage::Get().RemoveItem(city.actionId);
}

void WipeEvent(PlayerUserData& player) {
  auto* city = FindCity(player);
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

void WipePreviousEventUserData() {
  auto& player = PlayerUserStorage::Get().GetData();
  if (player.currentEventId != 0) {
    Log::Warning("Start Wipe Previous Event");
    DBHelper::AllOrNothing([&] { WipeEvent(player); });
    PlayerHelper::Get().Init();  // its event tokens are gone too
    EventScheduleController::Get().Init();
  } else if (player.lastPlayerEventId != 0) {
    player.lastPlayerEventId = 0;
    PlayerUserStorage::Get().UpdateItem(player);
  }
}
