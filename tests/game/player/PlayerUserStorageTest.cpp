#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/RestOfTheGame.h"
#include "game/chests/ChestStorage.h"
#include "game/events/AnimalUserStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleStorage.h"

namespace {

using Chests = std::vector<std::pair<int, int>>;

Chests Counted(const std::vector<ChestsWithCounter>& chests) {
  Chests counted;
  for (auto& chest : chests) counted.push_back({chest.id, chest.count});
  return counted;
}

void GiveItemsExperience(bool isOn) {
  FeaturesDisablingData features;
  features.itemsXpSystemEnabled = isOn;
  FeaturesDisablingStorage::Get().UpdateItemByRemoteConfig(features);
}

}  // namespace

TEST_CASE("chests are counted in stock and when they are opened") {
  TestHome home;
  auto& player = PlayerUserStorage::Get();
  player.InitItems();
  player.AddChestInStock(5, false);
  player.AddChestInStock(5, false);
  CHECK(player.GetChestsInStockCount(5) == 2);
  player.OpenChest(5, 5);
  player.OpenChest(5, 5);
  CHECK(player.GetChestsInStock().empty());
  CHECK_FALSE(home.Logged("not-existent"));
  player.OpenChest(5, 5);
  CHECK(home.Logged("Try to open not-existent "));
  CHECK(player.GetChestOpenCount(5) == 3);
  CHECK(player.GetChestOpenCount(6) == 0);

  home.Restart();
  PlayerUserStorage::Get().InitItems();
  CHECK(Counted(PlayerUserStorage::Get().GetChestsOpen()) == Chests{{5, 3}});
}

TEST_CASE("other chests take the place of old ones") {
  TestHome home;
  RestOfTheGame game;
  Give<ChestStorage>(R"([{"id":3,"nextLevelId":4,"replaceChestId":7},{"id":4},{"id":7},
                         {"id":8,"eventType":2},{"id":9,"eventType":3},{"id":10,"eventType":1}])");
  auto& player = PlayerUserStorage::Get();
  player.InitItems();
  GiveItemsExperience(false);
  player.AddChestInStock(3, true);
  CHECK(Counted(player.GetChestsInStock()) == Chests{{3, 1}});
  GiveItemsExperience(true);
  player.AddChestInStock(3, true);
  CHECK(Counted(player.GetChestsInStock()) == Chests{{3, 1}, {7, 1}});

  player.GetChestsOpen() = {{3, 4}};
  player.ReplaceChestsIfNeeded();
  CHECK(Counted(player.GetChestsInStock()) == Chests{{7, 1}, {7, 1}});
  player.ReplaceChestsIfNeeded();
  CHECK(Counted(player.GetChestsOpen()) == Chests{{3, 4}, {7, 4}});  // not again at every start

  player.GetChestsInStock() = {{10, 1}, {8, 1}, {9, 2}, {4, 1}};
  player.WipeTemporarryChests();
  CHECK(Counted(player.GetChestsInStock()) == Chests{{10, 1}, {4, 1}});
}

TEST_CASE("what is changed before the record is loaded does not reach it") {
  TestHome home;
  PlayerUserStorage::Get().InitItems();
  PlayerUserStorage::Get().UpdateMoney(40);
  home.Restart();
  auto& player = PlayerUserStorage::Get();
  CHECK(player.GetLevel() == 0);
  player.UpdateMoney(1);
  player.SetRelicsAreAlternative();
  player.GetData().SetLevelStartTime();
  player.InitItems();
  CHECK(player.GetHard() == 40);
  CHECK_FALSE(player.GetPlayer().relicsAreAlternative);
}

TEST_CASE("the way to skip advertisements is chosen once") {
  struct Row {
    bool isSubscribed, hasSkip, hasTickets;
    AdSkipType type;
  };
  for (auto [isSubscribed, hasSkip, hasTickets, type] : {Row{true, true, false, AdSkipType::AdTicket},
                                                         {false, true, true, AdSkipType::FullSkip},
                                                         {false, false, true, AdSkipType::AdTicket},
                                                         {false, false, false, AdSkipType::FullSkip}}) {
    CAPTURE(isSubscribed);
    CAPTURE(hasSkip);
    TestHome home;
    RestOfTheGame game;
    game.isSubscribed = isSubscribed;
    FeaturesDisablingData features;
    features.adTickets = hasTickets;
    FeaturesDisablingStorage::Get().UpdateItemByRemoteConfig(features);
    auto& player = PlayerUserStorage::Get();
    player.InitItems();
    if (hasSkip) player.SkipAd();
    player.InitSkipAdType();
    CHECK(player.GetPlayer().adSkipType == type);
    player.SkipAd();
    player.InitSkipAdType();
    CHECK(player.GetPlayer().adSkipType == type);
    CHECK(player.IsTicketsAvailable() == (type == AdSkipType::AdTicket));
  }
}

TEST_CASE("the player's record remembers events and purchases") {
  TestHome home;
  RestOfTheGame game;
  auto& player = PlayerUserStorage::Get();
  player.InitItems();
  EventScheduleData event;
  event.id = 4;
  CHECK_FALSE(player.SetCurrentEvent(nullptr));
  CHECK(player.SetCurrentEvent(&event));
  CHECK_FALSE(player.SetCurrentEvent(&event));

  player.GetPlayer().eventLevel = 70;
  CHECK(player.GetLevel() == 1);
  PlayEvent(EEventType::StoryMode);
  CHECK(player.GetLevel() == 70);

  CHECK(player.AddInAppPurchase(12) == 1);
  CHECK(player.AddInAppPurchase(12) == 2);
  player.AddXsollaPurchase(3);
  player.RemoveXsollaPurchase(3);
  player.RemoveXsollaPurchase(3);
  CHECK(player.GetXsollaPurchases().empty());
  for (int i = 0; i < 60; ++i) player.RememberGrantedPurchase(std::to_string(i), 1);
  CHECK(player.IsPurchaseGranted("0"));  // or real receipts could be delivered in a circle

  GiveItemsExperience(true);
  FeaturesDisablingData features;
  features.alternativeRelics = true;
  FeaturesDisablingStorage::Get().UpdateItemByRemoteConfig(features);
  CHECK(player.GetPlayer().relicsAreAlternative);
}

TEST_CASE("an animal's introduction is shown until it is seen or the animal has grown") {
  TestHome home;
  PlayerUserStorage::Get().InitItems();
  AnimalUserStorage::Get().InitItems();
  auto& player = PlayerUserStorage::Get().GetPlayer();
  CHECK(player.CanShowSecondaryEventTutorial(1));
  player.PassSecondaryEventTutorial(1);
  CHECK_FALSE(player.CanShowSecondaryEventTutorial(1));
  AnimalUserStorage::Get().GetDataOrCreateNew(2, true)->level = 1;
  CHECK_FALSE(player.CanShowSecondaryEventTutorial(2));
  CHECK(player.secondaryEventsPassedTutorials == std::vector{1, 2});
}

TEST_CASE("what was bought on one device is owed where another's save lacks it") {
  struct Case {
    const char* name;
    std::vector<std::string> purchases;  // of the save
    std::vector<int> slots;
    std::string owed;
  };
  PlayerUserData here;
  here.grantedPurchases = {"a", "web-1", "web-1", "b"};
  here.purchasedInApps = {9, 1, 2, 3, 4};  // an old version sold the first
  here.owedPurchases = {{"c", {5}}};
  here.xsollaPuchases = {7, 8};
  for (auto& [name, purchases, slots, owed] :
       {Case{"all is known", {"a", "web-1", "web-1", "b", "c"}, {9, 1, 2, 3, 4, 5}, ""},
        Case{"the last ones are missing", {"a"}, {9, 1}, "c:5 web-1:2,3 b:4 "},
        Case{"another was bought meanwhile", {"a", "web-1", "web-1", "d"}, {9, 1, 2, 3, 6}, "c:5 b:4 "},
        Case{"an old version has saved since and named none", {"d"}, {9, 1, 2, 3, 4, 6}, "c:5 "}}) {
    CAPTURE(name);
    PlayerUserData save;
    save.grantedPurchases = purchases;
    save.purchasedInApps = slots;
    save.xsollaPuchases = {8};
    save.TakeOverPurchases(here);
    save.TakeOverPurchases(here);
    std::string found;
    for (auto& purchase : save.owedPurchases) {
      found += purchase.id + ":";
      for (int slot : purchase.slots) found += (found.ends_with(":") ? "" : ",") + std::to_string(slot);
      found += " ";
    }
    CHECK(found == owed);
    CHECK(save.xsollaPuchases == std::vector{8, 7});
  }
}
