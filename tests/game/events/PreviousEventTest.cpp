#include <fmt/format.h>

#include "engine/base/Time.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/events/PreviousEvent.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/QuestPoolStorage.h"
#include "game/quests/QuestUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleStorage.h"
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
    for (int slot : {1, 2}) {
      slots.GetDataOrCreateNew(slot, true)->buyCount = 3;
      slots.UpdateItem(*slots.GetDataOrCreateNew(slot, true));
    }
    QuestUserStorage::Get().GetDataOrCreateNew(51, true)->value = 1;
    stages.GetData().SetStage(4);
    auto& record = player.GetData();
    record.eventLevel = 102;
    record.currentEventId = record.lastPlayerEventId = 4;
    record.myCurrencyEssence.count = 8;
    player.UpdateItem(record);
    PlayerHelper::Get().Init();

    EndPreviousEvent();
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
    CHECK(ShopSlotUserDataStorage::Get().GetDataOrCreateNew(1, true)->buyCount == 3);
    CHECK(ShopSlotUserDataStorage::Get().GetDataOrCreateNew(2, true)->buyCount == 0);
    CHECK(ProgressEventUserStorage::Get().GetData().Stage() == 1);
    auto& left = PlayerUserStorage::Get().GetData();
    CHECK(left.currentEventId == 0);
    CHECK(left.lastPlayerEventId == 0);
    CHECK(left.myCurrencyEssence.count == 1);
  }
}

TEST_CASE("what is left of an event with stages becomes gems and prizes, once") {
  struct Case {
    double tokens, coefficient, gems;
    int stage;
    double tickets;
    int city = 9;  // to which the schedule has moved the event since
  };
  for (auto [tokens, coefficient, gems, stage, tickets, city] : {Case{1000, 300, 4, 4, 111},
                                                                 {900, 300, 3, 1, 0},
                                                                 {500, 0.5, 1000, 2, 1},
                                                                 {0, 300, 0, 9, 1111},
                                                                 {1000, 300, 4, 4, 111, 8}}) {
    CAPTURE(tokens);
    TestHome home;
    Time::DriveByHand(1000);
    Utility::SetTimeDiffServer(0);
    Give<CityStorage>(R"([{"id":8,"lvls":[91]},{"id":9,"lvls":[101],"eventType":3,"eventId":7}])");
    auto over = fmt::format(R"([{{"id":4,"cityNom":{},"endTimeDate":"1970-01-01 00:00:50"}}])", city);
    Give<EventScheduleStorage>(over);
    auto prize = [](int count) {
      return fmt::format(R"({{"rewards":{{"currencyRewards":[{{"type":5,"count":{}}}]}}}})", count);
    };
    Give<ProgressEventStorage>(fmt::format(R"([{{"id":7,"tokenToHardCoef":{},"stages":[{},{},{},{}]}}])",
                                           coefficient, prize(1), prize(10), prize(100), prize(1000)));
    auto& player = PlayerUserStorage::Get();
    player.InitItems();
    ProgressEventUserStorage::Get().InitItems();
    CHECK_FALSE(IsPreviousEventOver());
    player.GetData().currentEventId = player.GetData().lastPlayerEventId = 4;
    player.GetData().eventLevel = 101;
    player.GetData().myCurrencyEssence.count = tokens;
    ProgressEventUserStorage::Get().GetData().SetStage(stage);
    auto& balances = PlayerHelper::Get();
    balances.Init();

    std::string mistyped = R"({"id":4,"cityNom":9,"endTimeDate":"mistyped"})";
    Give<EventScheduleStorage>("[" + mistyped + "]");
    CHECK_FALSE(IsPreviousEventOver());
    std::string next = R"({"id":5,"cityNom":8,"endTimeDate":"1970-01-02 00:00:00"})";
    Give<EventScheduleStorage>("[" + mistyped + "," + next + "]");
    CHECK(IsPreviousEventOver());
    Give<EventScheduleStorage>(over);
    CHECK(IsPreviousEventOver());
    auto results = EndPreviousEvent();
    CHECK(results.gems == gems);
    CHECK(balances.MyHardProperty().Get().count == gems);
    CHECK(balances.TicketsProperty().Get().count == tickets);
    CHECK(balances.EventTokensProperty().Get().count == 0);
    CHECK_FALSE(IsPreviousEventOver());
  }
}
