#include "rules/PreviousEvent.h"

#include "data/player/ActionUserStorage.h"
#include "data/player/EquipmentUserStorage.h"
#include "data/player/InvestorUserStorage.h"
#include "data/player/LevelUserStorage.h"
#include "data/player/PlayerHelper.h"
#include "data/player/PlayerUserStorage.h"
#include "data/player/ProgressEventInvestorUserStorage.h"
#include "data/player/ProgressEventManagerUserStorage.h"
#include "data/player/ProgressEventUserStorage.h"
#include "data/player/QuestUserStorage.h"
#include "data/player/ShopSlotUserDataStorage.h"
#include "data/player/UpgradeUserStorage.h"
#include "data/tables/CityStorage.h"
#include "data/tables/EventScheduleController.h"
#include "data/tables/LevelStorage.h"
#include "data/tables/ShopSlotDataStorage.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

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
