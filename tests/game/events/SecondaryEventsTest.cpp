#include "HeardAnalytics.h"
#include "engine/base/Time.h"
#include "engine/tasks/Loop.h"
#include "game/RunSeason.h"
#include "game/events/FillingEvent.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/player/PlayerUserStorage.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"

namespace {

constexpr auto kFilling = SecondaryEventType::Filling;

// A season with a cat and a tree; each of their two levels takes five tokens.
struct Season {
  TestHome home;
  explicit Season(int now = 1000) {
    Time::DriveByHand(now);
    Give<SettingsStorage>(R"([{"id":0}])");
    auto item = [](int id) {
      return fmt::format(R"({{"id":{},"adTokenCount":{},"progressData":[
          {{"id":1,"level":1,"tokensToNextLevel":5,"slotType":3,"rewardId":7}},
          {{"id":2,"level":2,"tokensToNextLevel":5,"slotType":3,"rewardId":7}}],
        "giftData":[{{"id":1,"requiredLevel":1,"slotType":3,"price":3,"rewards":{{"currencyRewards":[{{"type":1,"count":2}}]}}}},
          {{"id":2,"requiredLevel":1,"shopSlotId":31}}]}})",
                         id, id);
    };
    Give<SecondaryEventStorage>("[" + item(1) + "," + item(2) + "]");
    Give<ShopKitStorage>(R"([{"id":7,"elements":[{"rewardType":1,"count":4}]}])");
    Load();
  }
  static void Load() {
    PlayerUserStorage::Get().InitItems();
    AnimalUserStorage::Get().InitItems();
    ShopSlotUserDataStorage::Get().InitItems();
    PlayerHelper::Get().Init();
  }
  static AnimalUserData& Record(int item) { return *AnimalUserStorage::Get().GetDataOrCreateNew(item, true); }
  static FillingEvent Event(int row = 900) {
    return *FillingEvent::Of(*SecondaryEventsScheduleStorage::Get().GetObjectByID(row));
  }
  static double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
};

}  // namespace

TEST_CASE("a season that has ended but can still be claimed starts and ends once more with the game") {
  Season season;
  Utility::SetTimeDiffServer(0);
  auto& calendar = SecondaryEventsScheduleController::Get();
  std::string heard;
  Subscriber listener;
  calendar.OnEventStarted.Subscribe(&listener, [&] { heard += "started "; });
  calendar.OnEventEnded.Subscribe(&listener, [&] { heard += "ended "; });
  Give<SecondaryEventsScheduleStorage>(
      R"([{"id":1,"eventItemId":1,"eventType":1,"startTimeDate":"1970-01-01 00:05:00",
           "endTimeDate":"1970-01-01 00:16:00","timeToClaimRewards":60}])");
  CHECK(heard == "started ");
  Loop::Frame(1.01);
  CHECK(heard == "started ended ");
  CHECK(calendar.GetActiveEvents(kFilling, false).empty());
  CHECK(calendar.GetActiveEvents(kFilling, true).size() == 1);
  Time::DriveByHand(1021);
  Loop::Frame(1.01);
  CHECK(calendar.GetActiveEvents(kFilling, true).empty());
}

TEST_CASE("what is given for a reason goes to each season that runs, as much as its table says") {
  Season season;
  CHECK(SecondaryEventController::AddTokens(4) == 0);
  RunSeason({1, 2});
  CHECK(SecondaryEventController::AddTokens(4) == 8);
  CHECK(SecondaryEventController::AddTokens(&SecondaryEventData::adTokenCount) == 3);
  CHECK(Season::Record(1).foodCount == 5);
  CHECK(Season::Record(2).foodCount == 6);
}

TEST_CASE("five tokens make a level; after a change of the table those that were fed count anew") {
  Season season;
  RunSeason({1});
  auto event = Season::Event();
  auto& record = Season::Record(1);
  record.foodCount = 6;
  for (int i = 0; i < 5; ++i) event.Feed();
  CHECK(record.level == 1);
  CHECK(record.feedCount == 0);
  CHECK(record.foodCount == 1);

  record.level = 0;
  record.feedCount = 12;
  event.RepairLevel();
  CHECK(record.level == 2);
  CHECK(record.feedCount == 2);
  event.Feed();  // it is full
  CHECK(record.foodCount == 1);
}

TEST_CASE("when a season comes again, it begins from nothing") {
  Season season;
  RunSeason({1});
  SecondaryEventController::AddTokens(3);
  Season::Event();
  CHECK(Season::Record(1).foodCount == 3);
  auto next = *SecondaryEventsScheduleStorage::Get().GetObjectByID(900);
  next.id = 901;
  SecondaryEventsScheduleStorage::Get().UpdateItemByRemoteConfig(next);
  Season::Event(901);
  CHECK(Season::Record(1).foodCount == 0);
}

TEST_CASE("prizes are taken one after the other and once, and cost what they cost") {
  Season season;
  RunSeason({1});
  auto event = Season::Event();
  auto& steps = event.Data().progressData;
  auto& gift = event.Data().giftData[0];
  using Obstacle = FillingEvent::Obstacle;
  auto& record = Season::Record(1);
  CHECK(event.ObstacleTo(steps[0]) == Obstacle::Level);
  CHECK_FALSE(event.Claim(steps[0]));
  record.level = 2;
  CHECK(event.ObstacleTo(steps[1]) == Obstacle::PreviousReward);
  CHECK(event.Claim(steps[0]));
  CHECK_FALSE(event.Claim(steps[0]));
  CHECK(event.Claim(steps[1]));
  CHECK(Season::Gems() == 8);

  record.foodCount = 2;
  CHECK(event.ObstacleTo(gift) == Obstacle::Tokens);
  CHECK_FALSE(event.Claim(gift));
  record.foodCount = 4;
  CHECK(event.Claim(gift));
  CHECK(record.foodCount == 1);
  CHECK(Season::Gems() == 10);
  season.home.Restart();
  Season::Load();
  CHECK(Season::Record(1).foodCount == 1);
  CHECK(Season::Record(1).claimedGiftRewards == std::vector{1});
  CHECK(Season::Gems() == 10);
}

TEST_CASE(
    "a gift that was bought before the game was killed is the player's, if he bought it in this season") {
  for (auto [boughtAt, isClaimed] : {std::pair{1000, true}, {299, false}, {1000000, true}}) {
    CAPTURE(boughtAt);
    Season season;
    RunSeason({1});
    auto row = *SecondaryEventsScheduleStorage::Get().GetObjectByID(900);
    row.startTimeDate = "1970-01-01 00:05:00";
    row.endTimeDate = "1970-01-10 00:00:00";
    row.timeToClaimRewards = 600000;
    SecondaryEventsScheduleStorage::Get().UpdateItemByRemoteConfig(row);
    ShopSlotUserDataStorage::Get().GetDataOrCreateNew(31, true)->lastBuyTime = boughtAt;
    auto event = Season::Event();
    event.MarkBought();
    CHECK(event.IsClaimed(event.Data().giftData[1]) == isClaimed);
  }
}

TEST_CASE("a season is shown once the tables have all that it gives") {
  Season season;
  RunSeason({1});
  CHECK_FALSE(Season::Event().HasAllPrizes());
  Give<ShopSlotDataStorage>(R"([{"id":31,"rewardId":7}])");
  CHECK(Season::Event().HasAllPrizes());
  auto& soldGift = Season::Event().Data().giftData[1];
  CHECK(Season::Event().Contents(soldGift).size() == 1);  // as the shop gives it
}

TEST_CASE("gifts for event tokens, which nobody could buy, are left out") {
  TestHome home;
  auto& table =
      Give<SecondaryEventStorage>(R"([{"id":1,"giftData":[{"id":1,"slotType":4},{"id":2,"slotType":3}]}])");
  CHECK(table.GetObjectByID(1)->giftData.size() == 1);
}
