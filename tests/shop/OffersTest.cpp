#include <fmt/format.h>

#include "TestBackend.h"
#include "app/Ticker.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Tap.h"
#include "game/PlayEvent.h"
#include "game/base/SettingsStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/shop/ShopOfferUserStorage.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"
#include "server/GetSaveCommand.h"
#include "shop/BuyHardWindow.h"
#include "shop/MoneyBoxController.h"
#include "shop/TestShop.h"
#include "shop/offers/KitOfferWindows.h"
#include "shop/offers/PlainOfferWindows.h"
#include "shop/offers/ShopOfferController.h"

namespace {

// Two offers that come before those of the game.
struct OfferShop : TestShop {
  explicit OfferShop(bool onlyInEvent = false) {
    EnterLevel();
    MoneyBoxController::Get().Init();
    Give<SettingsStorage>(
        R"([{"id":0,"autoShowOfferCount":2,"offerGlobalCooldown":600,"offerCooldown":60}])");
    Give<ShopSlotDataStorage>(R"([{"id":900,"rewardType":2},{"id":901,"rewardType":2}])");
    for (auto [id, priority] : {std::pair{900, 300}, {901, 500}}) {
      Give<ShopOfferStorage>(fmt::format(
          R"([{{"id":{0},"shopSlotId":{0},"priority":{1},"countOfWatchesPerDay":1,"offerWindowType":4,"icon":"Icons/gem-stone.png","showOnlyInEvent":{2}}}])",
          id, priority, onlyInEvent));
    }
    TutorialUserDataStorage::Get().InitItems();
    TutorialUserDataStorage::Get().CompleteStep(Lesson::OpenChest);  // before it nothing is offered
  }
  // The offers that came up by themselves just now.
  static std::string Appear() {
    ShopOfferController::Get();
    LevelController::Get().OnLevelGameObjectLoaded.Raise();
    std::string text;
    for (int id : {900, 901}) {
      auto& record = *ShopOfferUserStorage::Get().GetDataOrCreateNew(id, true);
      if (record.lastWatchTime == Utility::GetUnixTime()) text += std::to_string(id) + " ";
    }
    return text;
  }
};

template <class Window>
Window& Opened() {
  REQUIRE(WaitFor([] { return Window::Get() && !WindowController::Get().AnyWindowIsLoading(); }));
  return *Window::Get();
}

}  // namespace

TEST_CASE("offers come up one at a time, each once a day") {
  OfferShop shop;
  CHECK(shop.Appear() == "901 ");
  Time::DriveByHand(TestShop::kNow + 599);
  CHECK(shop.Appear() == "");
  Time::DriveByHand(TestShop::kNow + 600);
  CHECK(shop.Appear() == "900 ");
  Time::DriveByHand(TestShop::kNow + 1200);
  CHECK(shop.Appear() == "");
  Time::DriveByHand(TestShop::kNow + 86400);
  CHECK(shop.Appear() == "901 ");
}

TEST_CASE("in an event its own offers come up together, and no others") {
  for (bool onlyInEvent : {true, false}) {
    OfferShop shop(onlyInEvent);
    PlayEvent(EEventType::StoryMode);
    CHECK(shop.Appear() == (onlyInEvent ? "900 901 " : ""));
  }
}

TEST_CASE("an event's offer that waits for its turn comes up as long as it can be bought") {
  for (bool isOver : {false, true}) {
    CAPTURE(isOver);
    OfferShop shop(true);
    Give<ShopSlotDataStorage>(R"([{"id":901,"rewardType":2,"connectedEventCity":900}])");
    PlayEvent(EEventType::StoryMode);
    auto& player = PlayerUserStorage::Get();
    player.SetCurrentEvent(EventScheduleController::Get().CurrentEvent());
    auto& offers = ShopOfferStorage::Get();
    X2OfferWindow::Show(*offers.GetObjectByID(900), false, WindowPriority::FromClick).Forget();
    auto& first = Opened<X2OfferWindow>();
    SpecialOfferWindow::Show(*offers.GetObjectByID(901), false, WindowPriority::First).Forget();
    Opened<SpecialOfferWindow>();  // it waits
    if (isOver) player.GetData().currentEventId = 0;
    first.Hide();
    shop.Wait(1);
    CHECK(WindowController::Get().AnyWindowIsOpened() == !isOver);
  }
}

TEST_CASE("a kit's things lie in as many places as they need") {
  struct Case {
    int things;
    const char* group;
    size_t places;
  };
  for (auto& [things, group, places] : std::vector<Case>{{2, "twoElementsGO", 2},
                                                         {3, "fourElementsGO", 3},
                                                         {4, "fourElementsGO", 4},
                                                         {5, "manyElementsGO", 5},
                                                         {7, "manyElementsGO", 6}}) {
    CAPTURE(things);
    OfferShop shop;
    std::string elements;
    for (int i = 0; i < things; ++i)
      elements += (i ? "," : "") + std::string(R"({"rewardType":1,"count":5})");
    Give<ShopKitStorage>(R"([{"id":900,"elements":[)" + elements + "]}]");
    Give<ShopSlotDataStorage>(R"([{"id":900,"rewardType":5,"rewardId":900}])");
    SpecialOfferWindow::Show(*ShopOfferStorage::Get().GetObjectByID(900), false, WindowPriority::FromClick)
        .Forget();
    auto& window = ElementOf(Opened<SpecialOfferWindow>());
    for (auto* name : {"twoElementsGO", "fourElementsGO", "manyElementsGO"}) {
      auto* found = FindElements(window, name).at(0);
      CHECK(found->IsActive() == (std::string(name) == group));
      if (found->IsActive()) CHECK(found->Shown().size() == places);
    }
  }
}

TEST_CASE("an offer that is bought closes its window; its time and price are shown until then") {
  OfferShop shop;
  Give<ShopSlotDataStorage>(R"([{"id":900,"slotType":3,"rewardType":2,"rewardCount":7,"lifetime":3600}])");
  REQUIRE(ShopController::Get().CheckSlotActivation(900));
  auto& offer = *ShopOfferStorage::Get().GetObjectByID(900);
  X2OfferWindow::Show(offer, false, WindowPriority::FromClick).Forget();
  X2OfferWindow::Show(offer, false, WindowPriority::FromClick).Forget();  // a second tap
  auto& window = ElementOf(Opened<X2OfferWindow>());
  CHECK(WindowController::Get().CurrentWindowsCount() == 1);
  CHECK(FindElements(window, "lifeTimeTimer").at(0)->Find<Text>()->GetText() ==
        Utility::GetLocalizeTime(3600));
  shop.Wait(0.5);
  REQUIRE(Tap(*FindElements(window, "buyButton").at(0)));
  shop.Wait(1);
  CHECK(shop.Hard() == 7);
  CHECK_FALSE(X2OfferWindow::Get());
}

TEST_CASE("an offer whose time is up is no longer sold, also in a window that stands open") {
  for (int openedAt : {3600, 3599}) {
    CAPTURE(openedAt);
    OfferShop shop;
    Give<ShopSlotDataStorage>(R"([{"id":900,"slotType":3,"rewardType":2,"rewardCount":7,"lifetime":3600}])");
    REQUIRE(ShopController::Get().CheckSlotActivation(900));
    Time::DriveByHand(TestShop::kNow + openedAt);
    CHECK(ShopController::Get().CheckSlotActivation(900) == (openedAt < 3600));
    X2OfferWindow::Show(*ShopOfferStorage::Get().GetObjectByID(900), false, WindowPriority::FromClick)
        .Forget();
    auto& window = ElementOf(Opened<X2OfferWindow>());
    shop.Wait(1);
    Ticker::OnTick().Raise();
    CHECK(FindElements(window, "lifeTimeTimer").at(0)->Find<Text>()->GetText() ==
          Utility::GetLocalizeTime(0));
    Tap(*FindElements(window, "buyButton").at(0));
    shop.Wait(1);
    CHECK(shop.Hard() == 0);
  }
}

TEST_CASE("the web shop adds gems to the end of all advertisements") {
  for (bool isOnWeb : {false, true}) {
    TestShop shop;
    shop.EnterLevel();
    GetSaveCommand::Country() = isOnWeb ? "RU" : "de";
    constexpr int kNoMoreVideos = 11;
    ShopController::Get().IssueReward(shop.Slot(kNoMoreVideos));
    CHECK(PlayerUserStorage::Get().IsAdSkipped());
    CHECK(shop.Hard() == (isOnWeb ? SettingsStorage::Get().GetXsollaHardCountForAdSkip() : 0));
  }
}

TEST_CASE("what is missing is offered in the smallest pack that covers it") {
  TestShop shop;
  shop.EnterLevel();
  Give<ShopSlotDataStorage>(
      R"([{"id":901,"rewardType":8,"rewardCount":500},{"id":902,"rewardType":8,"rewardCount":80},
      {"id":903,"rewardType":8,"rewardCount":150},{"id":904,"slotType":3,"rewardType":8,"rewardCount":130}])");
  CHECK(BuyHardWindow::FindSlot(CurrencyType::EventToken, 120)->id == 903);
  CHECK(BuyHardWindow::FindSlot(CurrencyType::EventToken, 150)->id == 903);
  CHECK(BuyHardWindow::FindSlot(CurrencyType::EventToken, 600)->id == 901);
}
