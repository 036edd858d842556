#include <doctest/doctest.h>

#include "advertising/AdManager.h"
#include "engine/ui/Tap.h"
#include "equipment/chests/ThreeChestWindow.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/chests/ThreeChestStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/CurrencyWidget.h"
#include "hud/TestHud.h"
#include "shop/ShopController.h"
#include "sound/WasHeard.h"
#include "ui/messages/InfoWindow.h"

namespace {

// Its cards all hold five gems.
struct Gift : TestHud {
  Gift() {
    ShopController::Get();
    Utility::SetTimeDiffServer(0);
    Give<ThreeChestStorage>(
        R"([{"id":900,"chance":100,"elements":[{"weight":1,"reward":{"rewardType":1,"count":5}}]}])");
  }
  void Open() {
    ThreeChestWindow::Show(900, WindowPriority::FromClick);
    REQUIRE(ThreeChestWindow::Get());
    Wait(1);
  }
  void Choose(double seconds = 1) {
    std::vector<ChestThreeChestWindowButton*> cards;
    ThreeChestWindow::Get()->Owner().CollectBelow(cards);
    REQUIRE(cards.size() == 3);
    cards[1]->Click(false);
    Wait(seconds);
  }
};

}  // namespace

TEST_CASE("one gift card is free, a video opens the others") {
  Gift gift;
  gift.Open();
  gift.Choose();
  CHECK(WasHeard(AudioClips::CAT_MEOW_EXCITED));
  CHECK_FALSE(WasHeard(AudioClips::CAT_MEOW_HAPPY));
  CHECK(gift.Gems() == 5);
  gift.Choose();
  CHECK(gift.Gems() == 5);
  AdManager::Get().Start().Forget();
  REQUIRE(WaitFor([] { return AdManager::Get().adIsAvailable(); }, 0.1));
  ThreeChestWindow::Get()->Owner().FindBelow<AdButton>()->Click();
  REQUIRE(WaitFor([&] { return gift.Gems() == 15; }, 0.1));
  ThreeChestWindow::Get()->TryHide();
  REQUIRE(WaitFor([] { return !ThreeChestWindow::Get(); }, 0.05));
  gift.Wait(3);
  CHECK(gift.Reads("mainStateHardWidget") == "15");
}

TEST_CASE("whoever watches the video gets the other gift cards, even if their window goes") {
  Gift gift;
  gift.Open();
  gift.Choose();
  AdManager::Get().Start().Forget();
  REQUIRE(WaitFor([] { return AdManager::Get().adIsAvailable(); }, 0.1));
  auto& offer = *ThreeChestWindow::Get()->Owner().FindBelow<AdButton>();
  SUBCASE("with its level") {
    offer.Click();
    ThreeChestWindow::Get()->Hide();
    REQUIRE(WaitFor([] { return !ThreeChestWindow::Get(); }, 0.05));
  }
  SUBCASE("no: a tap beside them was too early, and the offer stays") {
    ThreeChestWindow::Get()->TryHide();
    CHECK(offer.Owner().IsActiveInTree());
    offer.Click();
  }
  CHECK(WaitFor([&] { return gift.Gems() == 15; }, 0.1));
}

TEST_CASE("who sees no advertisements opens all gift cards with one tap") {
  Gift gift;
  PlayerUserStorage::Get().SkipAd();
  gift.Open();
  gift.Choose();
  gift.Wait(2);
  CHECK(gift.Gems() == 15);
}

TEST_CASE("a tap on an open gift card tells what the gift is for") {
  Gift gift;
  gift.Open();
  gift.Choose();
  std::vector<ShopKitSlotElement*> gifts;
  ThreeChestWindow::Get()->Owner().CollectBelow(gifts);
  for (auto* shown : gifts) Tap(ElementOf(*shown));
  gift.Opened<InfoWindow>();
}

TEST_CASE("what skipped time brings shows as soon as the gift cards are open") {
  Gift gift;
  gift.Build(0, 5);
  Give<ThreeChestStorage>(
      R"([{"id":900,"chance":100,"elements":[{"weight":1,"reward":{"icon":"alarm-clock","rewardType":6,"count":600}}]}])");
  PlayerUserStorage::Get().SkipAd();
  gift.Open();
  gift.Choose();
  std::vector<Picture*> pictures;
  ThreeChestWindow::Get()->Owner().FindBelow<ShopKitSlotElement>()->Owner().CollectBelow(pictures);
  CHECK(std::ranges::any_of(pictures, [](auto* each) { return each->GetSprite()->name == "alarm-clock"; }));
  CHECK(LevelHelper::Get().MyCurrencyWithholdProperty().Get().count > 0);
  gift.Wait(4);
  CHECK(LevelHelper::Get().MyCurrencyWithholdProperty().Get().count == 0);
}

TEST_CASE("the income is told as it is, though its restaurant goes while a gift card with a boost opens") {
  Gift gift;
  Give<ThreeChestStorage>(
      R"([{"id":900,"chance":100,"elements":[{"weight":1,"reward":{"rewardType":8,"rewardId":5,"count":600}}]}])");
  gift.Open();
  gift.Choose(0.1);
  CHECK(CurrencyWidget::MultiplierWithhold() == 5);
  LevelController::Get().OnLevelChanged.Raise();
  ThreeChestWindow::Get()->Owner().Destroy();
  gift.Wait(1);
  CHECK(CurrencyWidget::MultiplierWithhold() == 0);
}
