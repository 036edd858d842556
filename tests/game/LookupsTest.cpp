#include <doctest/doctest.h>

#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/ModelReference.h"
#include "engine/tasks/Loop.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/base/TableTexts.h"
#include "game/benches/BenchStorage.h"
#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentGradeStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/events/progress/ProgressEventInvestorStorage.h"
#include "game/events/progress/ProgressEventLeaderBoardStorage.h"
#include "game/events/progress/ProgressEventManagerStorage.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/money/CurrencyStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/relics/RelicStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "game/restaurants/UpgradeStorage.h"
#include "game/shop/MoneyBoxStorage.h"
#include "game/shop/ShopEventStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopTabDataStorage.h"

TEST_CASE("amounts and dates are read the same on every device") {
  TestHome home;
  CHECK(Utility::FromCurrency("250") == 250);
  CHECK(Utility::FromCurrency("1.5 c") == 1.5e9);
  CHECK(Utility::FromCurrency("2.5 aa") == 2500);
  CHECK(Utility::FromCurrency("1 B") == 1);
  CHECK_FALSE(Utility::FromCurrency("1.5c"));
  CHECK(Utility::UnixTimeFromText("1970-01-01 00:00:10") == 10);
  CHECK(Utility::UnixTimeFromText("2028-02-29 12:00:00") == 1835438400);
  CHECK(Utility::UnixTimeFromText("2099-12-31 12:00:00") == std::numeric_limits<int>::max());
  CHECK_FALSE(home.Logged("is no date"));
  for (auto text :
       {"", "2027-02-29 12:00:00", "2027-02-28", "2027-02-28 12:00:00 +1", "2027-02-28 25:00:00"}) {
    CAPTURE(text);
    home.log.clear();
    CHECK(Utility::UnixTimeFromText(text) == 0);
    CHECK(home.Logged("is no date"));
  }
}

TEST_CASE("a bench takes its prices from texts and its rewards from their pool") {
  Run run;
  Give<BenchRewardStorage>(R"([{"id":1,"level":10},{"id":3,"level":30}])");
  Give<BenchRewardPoolStorage>(R"([{"id":5,"rewards":[3,2,1]}])");
  auto& benches = Give<BenchStorage>(R"([{"id":11,"installPrice":10,"installPriceStr":"2 b",
      "baseUpgradePriceStr":"2 b","baseRevenueStr":"x y","rewardPool":5}])");
  auto& bench = *benches.GetObjectByID(11);
  CHECK(bench.installPrice == 10);
  CHECK(bench.baseUpgradePrice == 2e6);
  CHECK(bench.baseRevenue == 0);
  REQUIRE(bench.RewardPool().size() == 2);
  CHECK(bench.RewardPool()[0]->level == 30);
}

TEST_CASE("an upgrade's price may have a decimal comma") {
  TestHome home;
  auto& upgrades =
      Give<UpgradeStorage>(R"([{"id":7,"price_str":"1,5 c","needBox":true},{"id":8,"price_str":"dear"}])");
  auto& upgrade = *upgrades.GetObjectByID(7);
  CHECK(upgrade.price == 1.5e9);
  CHECK(upgrade.price_str == "1.5 c");
  CHECK(upgrade.Clone().id == 0);
  CHECK(upgrade.Clone().needBox);
  CHECK(home.Logged("Wrong price_str in UpgradeData with id: 8"));
}

TEST_CASE("cities know their restaurants and number themselves without events") {
  Run run;
  auto& cities = Give<CityStorage>(R"([{"id":1,"lvls":[1,2]},{"id":2,"isEvent":true,"lvls":[20]},
      {"id":3,"lvls":[3,2]},{"id":4,"eventType":2}])");
  CHECK(cities.GetCityByLevel(2) == 1);
  CHECK(cities.GetLevelNumberInCity(2) == 2);
  CHECK(cities.GetLevelNumberInCity(77) == 0);
  CHECK(cities.GetCityDataByLevel(77) == nullptr);
  CHECK(cities.GetCityNumber(3) == 2);
  CHECK(cities.GetCityNumber(2) == 0);
  CHECK(cities.GetCityNumber(4) == 0);
  CHECK(cities.GetObjectByID(1)->nameBackgroundColorId == 41);
}

TEST_CASE("clothes drop once each, and their icons have keys") {
  Run run;
  Give<EquipmentStorage>(R"([{"id":1,"icons":["hat"]},{"id":2,"cantDropFromChest":true},{"id":3}])");
  auto& clothes =
      Give<EquipmentStorage>(R"([{"id":3,"icons":["a","b"]},{"id":1,"icons":["EquipIcons/hat.png"]}])");
  CHECK(clothes.GetNewDropPool() == std::vector{1, 3});
  CHECK(clothes.GetObjectByID(1)->icons == std::vector<std::string>{"EquipIcons/hat.png"});
  CHECK(clothes.GetObjectByID(3)->icons == std::vector<std::string>{"EquipIcons/a.png", "EquipIcons/b.png"});
}

TEST_CASE("grades are numbered from 1 in the order of their ids") {
  TestHome home;
  GiveDocument(home, "Data/Tables/EquipmentGradeInfo",
               R"({"Items":[{"id":10,"name":3},{"id":3,"name":1},{"id":7,"name":2}]})");
  auto& grades = EquipmentGradeStorage::Get();
  grades.InitItems();
  CHECK(grades.GetMaxGrade() == 3);
  for (int grade : {1, 2, 3}) CHECK(grades.GetObjectByID(grade)->name == grade);
}

TEST_CASE("the experience of a garment adds up") {
  EquipmentGradeData grade;
  grade.xpForUpgrade = 10;
  grade.xpForUpgradeStep = 5;
  CHECK(grade.GetItemLevelsXp(1) == 0);
  CHECK(grade.GetItemLevelsXp(3) == grade.GetXpForNextLevel(1) + grade.GetXpForNextLevel(2));
  CHECK(grade.GetItemLevelsXp(3) == 35);
}

TEST_CASE("a chest gives way to another while items have experience") {
  Run run;
  auto& chests = Give<ChestStorage>(
      R"([{"id":1,"replaceChestId":12},{"id":2,"replaceChestId":12,"withMultipleItems":true},
      {"id":12}])");
  Give<FeaturesDisablingStorage>(R"([{"id":0}])");
  CHECK(chests.GetObjectByID(1, true)->id == 1);
  Give<FeaturesDisablingStorage>(R"([{"id":0,"itemsXpSystemEnabled":true}])");
  CHECK(chests.GetObjectByID(1, true)->id == 12);
  CHECK(chests.GetObjectByID(1, false)->id == 1);
  CHECK(chests.GetObjectByID(2, true)->id == 2);
}

TEST_CASE("the first relic of a type counts") {
  TestHome home;
  auto& relics = Give<RelicStorage>(R"([{"id":5,"type":4},{"id":3,"type":4}])");
  CHECK(relics.GetRelicByType(RelicType::TipsValue)->id == 5);
  CHECK(relics.GetRelicByType(RelicType::TipsChance) == nullptr);
  CHECK(home.Logged("Two or more Relics with the same type"));
}

TEST_CASE("shop slots are found by what the store calls them now, and by what they give") {
  TestHome home;
  auto& slots =
      Give<ShopSlotDataStorage>(R"([{"id":1,"rewardType":2,"storeId":"s1","saleStoreId":"s2","isSale":true},
      {"id":2,"rewardType":2,"layoutType":6,"storeId":"s3"},{"id":3,"rewardType":2,"storeId":"s2"}])");
  CHECK(slots.GetObjectByStoreId("s2")->id == 1);
  CHECK(slots.GetObjectByStoreId("s1")->id == 1);  // was paid before the sale
  CHECK(slots.GetObjectByStoreId("s3") == nullptr);
  CHECK(slots.GetValues().size() == 3);
  CHECK(slots.GetSlotByRewardType(SlotRewardType::Hard)->size() == 2);
  CHECK(slots.GetSlotByRewardType(SlotRewardType::Skin) == nullptr);
  CHECK(home.Logged("The same storeId objects with id 3 and 1"));

  Give<ShopSlotDataStorage>(R"([{"id":1,"rewardType":9,"storeId":"s1"}])");
  CHECK(slots.GetObjectByStoreId("s2")->id == 3);
  CHECK(slots.GetSlotByRewardType(SlotRewardType::Hard)->size() == 1);

  auto& tabs = Give<ShopTabDataStorage>(R"([{"id":1,"slots":[5,6]},{"id":2,"slots":[6,7]}])");
  CHECK(tabs.GetShopTabBySlotID(6)->id == 1);
  CHECK(tabs.GetShopTabBySlotID(8) == nullptr);
}

TEST_CASE("money boxes are found by their level, or the highest stands in") {
  Run run;
  auto& boxes = MoneyBoxStorage::Get();
  CHECK(boxes.GetDataByLevelOrMax(2).level == 1);
  Give<MoneyBoxStorage>(R"([{"id":1,"level":1},{"id":2,"level":3},{"id":3,"level":2}])");
  CHECK(boxes.GetDataByLevelOrMax(5).id == 2);
  CHECK(boxes.GetDataByLevelOrMax(2).id == 3);
  CHECK(boxes.GetDataByLevel(5) == nullptr);
}

TEST_CASE("an event takes its looks from its city") {
  Run run;
  Time::DriveByHand(5);
  Utility::SetTimeDiffServer(0);
  LevelIsInEventState::Set(true);
  Give<CityStorage>(R"([{"id":7,"eventType":2,"eventTokenIcon":"shell.png","eventTokenPrefab":"shell.prefab"},
      {"id":8,"eventType":3,"eventTokenIcon":"anchor.png"}])");
  auto& events = Give<EventScheduleStorage>(R"([{"id":1,"startTimeDate":"1970-01-01 00:00:10",
      "endTimeDate":"1970-01-02 00:00:00","cityNom":7,"backgroundColor":9}])");
  auto& event = *events.RowToChange(1);
  CHECK(event.StartTime() == 10);
  CHECK(event.EndTime() == 86400);
  CHECK(event.isStoryMod);

  auto& currencies = Give<CurrencyStorage>(R"([{"id":2,"image":"token.png","prefab":"token.prefab",
      "backgroundColor":1,"backgroundCageColor":2}])");
  using enum CurrencyType;
  CHECK(currencies.GetSpritePathByID(EventToken) == "token.png");
  Time::DriveByHand(10);
  EventScheduleController::Get().Init();
  CHECK(currencies.GetSpritePathByID(EventToken) == "shell.png");
  CHECK(currencies.GetTipsPrefabByID(EventToken) == "shell.prefab");
  CHECK(currencies.GetBackgroundColorById(EventToken) == 9);
  CHECK(currencies.GetBackgroundCageColorById(EventToken) == 2);
  CHECK_THROWS_AS(currencies.GetSpritePathByID(Hard), std::out_of_range);

  event.cityNom = 8;
  event.UpdateDataAfterUpdateApp();
  CHECK(event.EventType() == EEventType::Progress);
  CHECK(currencies.GetSpritePathByID(EventToken) == "anchor.png");
  CHECK(currencies.GetTipsPrefabByID(EventToken) == "token.prefab");
}

TEST_CASE("progress events count stages and levels from 1") {
  Run run;
  auto& events = Give<ProgressEventStorage>(R"([{"id":1,"stages":[
      {"maxProgress":10,"rewards":{"chestRewards":[{"id":1,"count":1}]}},
      {"maxProgress":20,"rewards":{"currencyRewards":[{"type":1,"count":5}]}},{"maxProgress":30}]}])");
  auto& event = *events.GetById(1);
  CHECK(event.GetMaxProgress(1) == 10);
  CHECK_FALSE(event.IsMaxStage(3));
  CHECK(event.IsMaxStage(4));
  CHECK(events.GetRewardsByIdAndStage(1, 0).Count() == 0);
  CHECK(events.GetRewardsByIdAndStage(1, 2).Count() == 2);

  auto& managers = Give<ProgressEventManagerStorage>(R"([{"id":4,"levels":[{"cardCost":1},{"cardCost":2}],
      "characteristics":[{"type":1},{"type":3,"levelsValue":[1,1.5,2]}]}])");
  using enum EProgressEventManagerCharacteristicType;
  auto& manager = managers.GetById(4);
  CHECK(manager.GetLevel(2).cardCost == 2);
  CHECK(manager.IsMaxLevel(2));
  CHECK(manager.GetCharacteristic(GoodProducing).GetValue(2) == 1.5);
  CHECK(manager.GetCharacteristic(GoodProducing).MaxLevelValue() == 2);
  CHECK_THROWS_WITH(
      manager.GetCharacteristic(TimeProducing),
      "[ ProgressEventManagerStorage ] Unable to find progress event manager characteristic: TimeProducing");
  CHECK_THROWS_AS(managers.GetById(5), std::out_of_range);

  auto& board = Give<ProgressEventLeaderBoardStorage>(R"([{"id":1,"intervals":[{"placeFrom":1,"placeTo":1},
      {"placeFrom":2,"placeTo":3},{"placeFrom":4,"placeTo":10}]}])");
  CHECK(board.GetIntervalByIdAndPlace(1, 3).placeFrom == 2);
  CHECK(board.GetIntervalByIdAndPlace(1, 50).placeFrom == 4);
}

TEST_CASE("boxes and backgrounds come from the settings, unless the level has its own") {
  Run run;
  ModelLibrary::Get().LoadAll(Content::Get());
  auto& settings = Give<SettingsStorage>(
      R"([{"id":0,"WorkerBoxPath":"Boxes/staff-crate.prefab","HandBackgroundBundle":"Outfit/slot-hand.png",
      "minHardUpgradePrice":5,"maxHardUpgradePrice":50},{"id":1,"WorkerBoxPath":"never.prefab"}])");
  CHECK(settings.GetWorkerBox("")->model == "arrivingCrate");
  CHECK(settings.GetWorkerBox("Dishes/ramen.prefab")->model == "servedRamen");
  CHECK(settings.GetWorkerBox("missing.prefab")->model == "arrivingCrate");
  for (int slot : {0, 2, 5}) CHECK_FALSE(settings.GetBacgroundBySlot(slot));
  CHECK(settings.GetBacgroundBySlot(3)->name == "slot-hand");
  CHECK(settings.GetMinMaxHardUpgradePrice() == std::pair(5, 50));
  Give<SettingsStorage>(R"([{"id":0,"SaveSendInterval":9}])");
  CHECK(settings.GetSaveSendInterval() == 9);
}

TEST_CASE("what the tables name comes from the content") {
  Run run;
  ModelLibrary::Get().LoadAll(Content::Get());
  SettingsStorage::Get().InitItems();
  CurrencyStorage::Get().InitItems();
  CHECK(SettingsStorage::Get().GetCustomerBox());
  CHECK(SettingsStorage::Get().GetBacgroundBySlot(1));
  auto coin = CurrencyStorage::Get().GetSpriteByTypeAsync(CurrencyType::Soft);
  while (!coin.IsOver()) Loop::Frame(0.01);
  CHECK(coin.Result() == CurrencyStorage::Get().GetSpriteByType(CurrencyType::Soft));
  CHECK(coin.Result());
}
