#include "game/GiveRows.h"
#include "game/events/EventScheduleStorage.h"
#include "game/events/PreviousEvent.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/QuestPoolStorage.h"
#include "game/quests/QuestUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/LevelUserStorage.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"

TEST_CASE("a finished event leaves nothing behind, even after it has left the schedule") {
  for (bool isScheduled : {true, false}) {
    CAPTURE(isScheduled);
    TestHome home;
    Give<CityStorage>(R"([{"id":1,"lvls":[1,2]},{"id":9,"lvls":[101,102],"eventType":3}])");
    Give<LevelStorage>(R"([{"id":1,"upgrades":[11]},{"id":102,"upgrades":[12],"questPools":[5]}])");
    Give<QuestPoolStorage>(R"([{"id":5,"quests":[51]}])");
    Give<ShopSlotDataStorage>(R"([{"id":1},{"id":2,"connectedEventCity":9}])");
    if (isScheduled) Give<EventScheduleStorage>(R"([{"id":4,"cityNom":9}])");
    auto& player = PlayerUserStorage::Get();
    auto& levels = LevelUserStorage::Get();
    auto& upgrades = UpgradeUserStorage::Get();
    auto& slots = ShopSlotUserDataStorage::Get();
    auto& stages = ProgressEventUserStorage::Get();
    player.InitItems();
    levels.InitItems();
    upgrades.InitItems();
    slots.InitItems();
    stages.InitItems();
    QuestUserStorage::Get().InitItems();
    for (int level : {1, 101, 102}) levels.UpdateItem(*levels.GetDataOrCreateNew(level, true));
    for (int upgrade : {11, 12}) upgrades.UpdateItem(*upgrades.GetDataOrCreateNew(upgrade, true));
    for (int slot : {1, 2}) slots.GetDataOrCreateNew(slot, true)->buyCount = 3;
    QuestUserStorage::Get().GetDataOrCreateNew(51, true)->value = 1;
    stages.GetData().SetStage(4);
    auto& record = player.GetData();
    record.eventLevel = 102;
    record.currentEventId = record.lastPlayerEventId = 4;
    record.myCurrencyEssence.count = 8;
    player.UpdateItem(record);
    PlayerHelper::Get().Init();

    WipePreviousEventUserData();
    PlayerHelper::Get().AddMoney(CurrencyType::EventToken, 1, "gift");
    home.Restart();
    PlayerUserStorage::Get().InitItems();
    LevelUserStorage::Get().InitItems();
    UpgradeUserStorage::Get().InitItems();
    ProgressEventUserStorage::Get().InitItems();
    QuestUserStorage::Get().InitItems();
    ShopSlotUserDataStorage::Get().InitItems();
    CHECK(LevelUserStorage::Get().All().Count() == 1);
    CHECK(UpgradeUserStorage::Get().All().Count() == 1);
    CHECK(QuestUserStorage::Get().All().Count() == 0);
    CHECK(ShopSlotUserDataStorage::Get().GetDataOrCreateNew(2, true)->buyCount == 0);
    CHECK(ProgressEventUserStorage::Get().GetData().Stage() == 1);
    auto& left = PlayerUserStorage::Get().GetData();
    CHECK(left.currentEventId == 0);
    CHECK(left.lastPlayerEventId == 0);
    CHECK(left.myCurrencyEssence.count == 1);
  }
}
