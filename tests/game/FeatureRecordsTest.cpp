// The records of smaller features.
#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/RestOfTheGame.h"
#include "game/ValidatorUserStorage.h"
#include "game/base/SettingsStorage.h"
#include "game/benches/DishOfTheDayUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/AnimalUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/money/TokenUserStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/quests/QuestPoolStorage.h"
#include "game/quests/QuestUserStorage.h"
#include "game/shop/MoneyBoxUserStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/shop/SubscriptionUserStorage.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "game/visitors/StaffUserStorage.h"

static constexpr int kNow = RestOfTheGame::kNow;

TEST_CASE("a subscription's presents wait until they are taken") {
  TestHome home;
  RestOfTheGame game;
  SubscriptionUserStorage::Get().InitItems();
  auto& subscription = *SubscriptionUserStorage::Get().GetDataOrCreateNew(1, true);
  using enum KitElementType;
  subscription.AddReward({.rewardType = Hard, .count = 5});
  subscription.AddReward({.rewardType = Hard, .count = 3});
  subscription.AddReward({.rewardType = AdTicket, .count = 2});
  CHECK(subscription.unclaimedRewards.size() == 2);
  CHECK(subscription.GetRewardCount(Hard) == 8);
  CHECK_FALSE(subscription.HasReward(Chest));
  subscription.ClaimReward(Chest);
  CHECK(game.Heard() == "");
  subscription.ClaimReward(Hard);
  CHECK(game.Heard() == "get_hard UserId='' from='shop' count=8 level=0 AdTicketCount=0 HardCount='0'\n");
  CHECK_FALSE(subscription.HasReward(Hard));
  subscription.ClaimRemainingRewards();
  CHECK(game.Heard() ==
        "AdTicketGeted UserId='' placement='shopkit' addedCount=2 tickets_left=2 AdTicketCount=0\n");
  CHECK_FALSE(subscription.HasReward());
}

TEST_CASE("each present of a subscription reaches its record") {
  TestHome home;
  RestOfTheGame game;
  Give<ChestStorage>(R"([{"id":6,"withMultipleItems":true}])");
  Give<FeaturesDisablingStorage>(R"([{"id":0}])");
  PlayerUserStorage::Get().InitItems();
  PlayerHelper::Get().Init();
  BoostUserStorage::Get().InitItems();
  EquipmentUserStorage::Get().InitItems();
  SubscriptionUserStorage::Get().InitItems();
  auto& subscription = *SubscriptionUserStorage::Get().GetDataOrCreateNew(1, true);
  for (int type = 0; type <= int(KitElementType::ProgressEventCard); ++type) {
    subscription.AddReward({.rewardType = KitElementType(type), .count = 2, .rewardId = 6, .rewardGrade = 3});
    subscription.ClaimReward(KitElementType(type));
  }
  CHECK(game.Heard() ==
        "get_hard UserId='' from='shop' count=2 level=1 AdTicketCount=0 HardCount='2'\n"
        "AdTicketGeted UserId='' placement='subscription' addedCount=2 tickets_left=2 AdTicketCount=2\n");
  CHECK(PlayerUserStorage::Get().GetChestsInStockCount(6) == 2);
  for (auto type : {CurrencyType::Hard, CurrencyType::EventToken, CurrencyType::AdTicket}) {
    CHECK(*PlayerHelper::Get().GetMyMoney(type) == 2);
  }
  CHECK(PlayerUserStorage::Get().IsAdSkipped());
  CHECK(PlayerUserStorage::Get().IsX2RevenueActive());
  CHECK(EquipmentUserStorage::Get().GetData(6, 3, 1));
  CHECK(BoostUserStorage::Get().GetX2AccumulatedCount() == 2);
  CHECK(BoostUserStorage::Get().GetX5AccumulatedCount() == 2);
  CHECK(BoostUserStorage::Get().GetSkipTimeAccumulatedCount() == 2);
}

TEST_CASE("the subscription's window may open again on a new day") {
  TestHome home;
  RestOfTheGame game;
  Utility::SetTimeDiffServer(0);
  SubscriptionUserStorage::Get().InitItems();
  auto& subscription = *SubscriptionUserStorage::Get().GetDataOrCreateNew(1, true);
  subscription.SetLastOpenedTime();
  subscription.TryResetWindowOpenTime();
  CHECK(subscription.openedWindowToday);
  Time::DriveByHand(kNow + 86400);
  subscription.TryResetWindowOpenTime();
  CHECK_FALSE(subscription.openedWindowToday);
  CHECK(subscription.lastWindowOpenTime == 0);
}

TEST_CASE("a dish is hot for a while, then it rests") {
  TestHome home;
  RestOfTheGame game;
  SettingsData settings;
  settings.dishOfTheDayActiveTime = 100;
  settings.dishOfTheDayCoolDownTime = 50;
  SettingsStorage::Get().UpdateItemByRemoteConfig(settings);
  auto& dishes = DishOfTheDayUserStorage::Get();
  auto& dish = dishes.GetData();
  dish.selectedDishId = 11;
  dish.lastActivationTime = kNow;
  CHECK(dishes.IsDishHot(11));
  CHECK_FALSE(dishes.IsDishHot(12));
  CHECK(dishes.GetCoolDownTime() == 0);
  Time::DriveByHand(kNow + 130);
  CHECK_FALSE(dishes.IsDishHot(11));
  CHECK(dishes.GetCoolDownTime() == 20);

  PlayEvent(EEventType::StoryMode);
  CHECK(dishes.GetDataOrCreateNew(0, true)->id == 1);
  CHECK(StaffUserStorage::Get().GetDataOrCreateNew(0, true)->id == 1);
  PlayEvent(EEventType::Default);
  CHECK(&dishes.GetData() == &dish);
}

TEST_CASE("tutorial steps and quests count only once their records are loaded") {
  TestHome home;
  TutorialUserDataStorage::Get().InitItems();
  TutorialUserDataStorage::Get().CompleteStep(Lesson::BannerRelicUpgrade);
  home.Restart();
  auto& tutorial = TutorialUserDataStorage::Get();
  CHECK_FALSE(tutorial.IsStepComplete(Lesson::BannerRelicUpgrade));
  tutorial.CompleteStep(Lesson::OpenChest);
  tutorial.ResetStep(Lesson::BannerRelicUpgrade);
  tutorial.InitItems();
  CHECK(tutorial.IsStepComplete(Lesson::BannerRelicUpgrade));
  CHECK_FALSE(tutorial.IsStepComplete(Lesson::OpenChest));
  tutorial.ResetStep(Lesson::BannerRelicUpgrade);
  CHECK_FALSE(tutorial.IsStepComplete(Lesson::BannerRelicUpgrade));

  Give<QuestPoolStorage>(R"([{"id":2,"quests":[21,22]}])");
  auto& quests = QuestUserStorage::Get();
  quests.GetDataOrCreateNew(21, true)->value = 4;
  quests.InitItems();
  CHECK(quests.GetDataOrCreateNew(21, true)->value == 0);
  quests.GetDataOrCreateNew(30, true);
  quests.WipePool(5);
  CHECK(quests.All().Count() == 2);
  quests.WipePool(2);
  CHECK(quests.All().Count() == 1);
}

TEST_CASE("tokens are spent whole, and the screen follows") {
  TestHome home;
  TokenUserStorage::Get().InitItems();
  auto& tokens = TokenUserStorage::Get();
  tokens.AddToken(1, 5);
  CHECK(tokens.GetDataOrCreateNew(1, true)->countReactive == 5);
  CHECK(tokens.GetDataOrCreateNew(1, true)->countVisibleReactive == 0);  // they are still flying
  CHECK_FALSE(tokens.TryBuy(1, 6));
  CHECK(tokens.TryBuy(1, 2.9));
  tokens.Equate(1);

  home.Restart();
  TokenUserStorage::Get().InitItems();
  auto& token = *TokenUserStorage::Get().GetDataOrCreateNew(1, true);
  CHECK(token.count == 3);
  CHECK(token.lastSeenCount == 3);
  CHECK(token.countReactive == 3);
  CHECK(token.countVisibleReactive == 3);
}

TEST_CASE("there is one money box, whatever its caller asks for") {
  TestHome home;
  MoneyBoxUserStorage::Get().InitItems();
  auto& box = MoneyBoxUserStorage::Get().GetCurrentData();
  CHECK(box.currentLevel == 1);
  box.currentLevel = 4;
  box.claimedLevels = {2, 3};
  MoneyBoxUserStorage::Get().UpdateItem(box);
  CHECK(MoneyBoxUserStorage::Get().GetDataOrCreateNew(2, true) == &box);

  home.Restart();
  MoneyBoxUserStorage::Get().InitItems();
  auto& stored = MoneyBoxUserStorage::Get().GetCurrentData();
  CHECK(stored.currentLevelReactive == 4);
  CHECK(stored.claimedLevelsObservable.Get() == std::vector{2, 3});
}

TEST_CASE("overrides that are no longer active are forgotten for good") {
  TestHome home;
  auto names = [] {
    std::string text;
    for (auto* data : ValidatorUserStorage::Get().GetActiveDatas())
      text += std::to_string(data->id) + data->name + data->json + " ";
    return text;
  };
  auto& overrides = ValidatorUserStorage::Get();
  overrides.InitItems();
  for (auto name : {"a", "b", "c"}) {
    auto& data = overrides.GetDataOrCreateNew(name);
    data.json = name;
    overrides.UpdateItem(data);
  }
  CHECK(&overrides.GetDataOrCreateNew("b") == overrides.GetActiveDatas()[1]);
  overrides.RemoveExtraItems({"a", "c"});
  CHECK(names() == "1aa 2cc ");
  CHECK(overrides.GetIndex() == 3);
  home.Restart();
  ValidatorUserStorage::Get().InitItems();
  CHECK(names() == "1aa 2cc ");

  // As older versions left it
  ValidatorUserData leftBehind;
  leftBehind.id = 6;
  leftBehind.name = "c";
  ValidatorUserStorage::Get().UpdateItem(leftBehind);
  home.Restart();
  ValidatorUserStorage::Get().InitItems();
  CHECK(names() == "1aa 2cc ");
}

TEST_CASE("an animal is introduced with its first food, and gives its rewards one after the other") {
  TestHome home;
  RestOfTheGame game;
  Give<SecondaryEventsScheduleStorage>(
      R"([{"id":5,"startTimeDate":"2027-01-01 00:00:00","endTimeDate":"2027-01-02 00:00:00"}])");
  AnimalUserStorage::Get().InitItems();
  auto& cat = *AnimalUserStorage::Get().GetDataOrCreateNew(1, true);
  cat.lastEventId = 5;
  cat.AddTokens(3);
  CHECK(game.Heard() == "introduction 5\n");
  cat.AddTokens(3);
  CHECK(game.Heard() == "");
  CHECK(cat.foodCount == 6);

  CHECK(cat.CanClaimProgressReward(1));
  CHECK_FALSE(cat.CanClaimProgressReward(2));
  cat.ClaimProgressReward(1);
  cat.ClaimProgressReward(1);
  CHECK_FALSE(cat.CanClaimProgressReward(1));
  CHECK(cat.CanClaimProgressReward(2));
  CHECK(cat.claimedFeedRewards == std::vector{1});
  CHECK_FALSE(cat.IsGiftRewardClaimed(1));
}

TEST_CASE("uniforms are unlocked, claimed and looked at") {
  TestHome home;
  RestOfTheGame game;
  auto& table =
      Give<StaffSkinsStorage>(R"([{"id":1},{"id":2,"receivingInfo":{"type":1,"receivingValue":30}}])");
  table.DefaultSkins = {1};
  PlayerUserStorage::Get().InitItems();
  auto& skins = StaffSkinsUserStorage::Get();
  CHECK_FALSE(skins.NeedPin());
  skins.InitItems();
  CHECK(table.LastEquipId == 1);
  auto& record = skins.GetData();
  CHECK(record.IsViewed(1));
  CHECK_FALSE(skins.NeedPin());
  PlayerHelper::Get().Init();
  PlayerHelper::Get().AddMoney(CurrencyType::SkinToken, 30, "gift");
  CHECK(skins.NeedPin());  // one can be bought

  int told = 0;
  auto subscription = record.OnSkinUnlock.Subscribe([&] { ++told; });
  record.ViewSkin(2);
  CHECK_FALSE(record.IsViewed(2));
  record.ClaimSkin(2, "shop", "30");
  record.ClaimSkin(2, "shop", "30");
  CHECK(told == 1);
  CHECK(game.Heard() ==
        "StaffSkinPointsGet UserId='' count='30' placement='gift'\n"
        "StaffSkinGet UserId='' id='2' placement='shop' price='30'\npin\n");
  CHECK(skins.NeedPin());  // one is new
  record.ViewSkin(2);
  CHECK_FALSE(skins.NeedPin());
}
