// Real money: whatever happens on the way, what was paid for arrives once.
#include "FullDisk.h"
#include "TestBackend.h"
#include "app/Ticker.h"
#include "engine/device/Preferences.h"
#include "game/shop/SubscriptionUserStorage.h"
#include "server/GetSaveCommand.h"
#include "server/UserServerId.h"
#include "services/Settings.h"
#include "shop/IAPController.h"
#include "shop/IAPXsollaController.h"
#include "shop/SubscriptionController.h"
#include "shop/TestShop.h"

using Payment = OutsideWorld::Payment;

namespace {

constexpr int kGems = 1;  // the slot that sells 25 of them

void Buy(TestShop& shop, Payment payment, int slot = kGems, std::function<void()> action = {}) {
  OutsideWorld::Get().payment = payment;
  ShopController::Get().BuyShopItem(shop.Slot(slot), std::move(action));
  shop.Wait(5);
}

}  // namespace

TEST_CASE("the store's purchases are granted once they are paid, with their own action") {
  TestShop shop;
  shop.EnterLevel();
  IAPController::Get().Init();
  shop.Wait(1);
  std::string done;
  Buy(shop, Payment::Cancels, kGems, [&] { done += "cancelled "; });
  CHECK(shop.Hard() == 0);
  Buy(shop, Payment::Pays, 2, [&] { done += "paid "; });
  CHECK(shop.Hard() == 55);
  Buy(shop, Payment::PaysLater, kGems, [&] { done += "late "; });
  CHECK(shop.Hard() == 55);
  shop.Wait(65);
  CHECK(shop.Hard() == 80);
  CHECK(done == "paid late ");
  CHECK(PlayerUserStorage::Get().GetData().purchasedInApps == std::vector{2, 1});
}

TEST_CASE("what was paid for as the game was killed is granted at the next start, when the level is there") {
  TestShop shop;
  shop.EnterLevel();
  IAPController::Get().Init();
  shop.Wait(1);
  OutsideWorld::Get().payment = Payment::Pays;
  ShopController::Get().BuyShopItem(shop.Slot(kGems));
  shop.Wait(2.5);  // paid, and the store's page is still open
  shop.Restart();
  IAPController::Get().Init();
  shop.Wait(3);
  CHECK(shop.Hard() == 0);
  shop.EnterLevel();
  shop.Wait(1);
  CHECK(shop.Hard() == 25);
  shop.Restart();
  IAPController::Get().Init();
  shop.EnterLevel();
  shop.Wait(3);
  CHECK(shop.Hard() == 25);
}

TEST_CASE("what was paid for waits until the server's time is known") {
  TestShop shop;
  shop.EnterLevel();
  IAPController::Get().Init();
  shop.Wait(1);
  Utility::ResetTimeDiffServer();  // as the store's page covers the game
  Buy(shop, Payment::Pays);
  CHECK(shop.Hard() == 0);
  Utility::SetTimeDiffServer(0);
  shop.Wait(2);
  CHECK(shop.Hard() == 25);
}

TEST_CASE("a receipt that another has signed grants nothing") {
  TestShop shop;
  shop.EnterLevel();
  IAPController::Get().Init();
  shop.Wait(1);
  Settings::Get().storeKey = "MCowBQYDK2VwAyEAGb9ECWmEzf6FQbrBZ9w7lshQhqowtrbLDFw4rXAxZuE=";
  Buy(shop, Payment::Pays);
  CHECK(shop.Hard() == 0);
  CHECK(shop.home.Logged("gems_25 is not granted"));
}

TEST_CASE("what a full disk didn't keep is granted again, and only then") {
  TestShop shop;
  shop.EnterLevel();
  auto grant = [] {
    return ShopController::Get().GrantPurchase(
        "order", [] { PlayerHelper::Get().AddMoney(CurrencyType::Hard, 10, "shop"); });
  };
  {
    FullDisk disk;
    CHECK_FALSE(grant());
  }
  shop.Restart();
  shop.EnterLevel();
  CHECK(shop.Hard() == 0);
  CHECK(grant());
  CHECK(grant());
  CHECK(shop.Hard() == 10);
}

TEST_CASE("a web order is remembered until it is granted, also through a kill") {
  TestBackend backend;
  TestShop shop;
  SetUserServerId("7");
  GetSaveCommand::Country() = "RU";
  auto enter = [&] {
    auto start = IAPXsollaController::Get().Init();
    REQUIRE(WaitFor([&] { return start.IsOver(); }, 0.1));
    IAPXsollaController::Get().CheckProblemTransactions().Forget();
    shop.EnterLevel();
    shop.Wait(2);
  };
  enter();
  CHECK(IAPXsollaController::Get().GetLocalPrice("gems_25") == "89₽");
  OutsideWorld::Get().payment = Payment::PaysLater;
  ShopController::Get().BuyShopItem(shop.Slot(kGems));
  shop.Wait(1);
  int order = Preferences::Get().GetInt("PendingTransactionId", -1);
  CHECK(PlayerUserStorage::Get().GetXsollaPurchases() == std::vector{order});
  ShopController::Get().BuyShopItem(shop.Slot(2));  // while the page is open
  shop.Wait(4);
  CHECK_FALSE(Preferences::Get().Has("PendingTransactionId"));
  CHECK(PlayerUserStorage::Get().GetXsollaPurchases() == std::vector{order});

  shop.Wait(70);
  SUBCASE("at the next start") {
    shop.Restart();
    GetSaveCommand::Country() = "ru";
    enter();
  }
  SUBCASE("when the player comes back, after a sale has begun") {
    Give<ShopSlotDataStorage>(R"([{"id":1,"rewardType":2,"rewardCount":25,"storeId":"gems_25","saleStoreId":"sale","isSale":true}])");
    IAPXsollaController::Get().RestartWebPayment();
    REQUIRE(WaitFor([&] { return shop.Hard() > 0; }, 0.1));
  }
  CHECK(shop.Hard() == 25);
  CHECK(PlayerUserStorage::Get().GetXsollaPurchases().empty());
  PlayerUserStorage::Get().AddXsollaPurchase(order);  // as the backend may still know it
  IAPXsollaController::Get().CheckProblemTransactions().Forget();
  shop.Wait(1);
  CHECK(shop.Hard() == 25);
}

TEST_CASE("a subscription brings its first kit once and a present every day, also for days away") {
  constexpr double kDay = 24 * 3600;
  TestShop shop;
  PlayerUserStorage::Get().GetData().adSkipType = AdSkipType::AdTicket;
  shop.EnterLevel();
  IAPController::Get().Init();
  SubscriptionController::Get().Init().Forget();
  shop.Wait(2);
  auto& controller = SubscriptionController::Get();
  auto presents = [&] { return controller.Record().GetRewardCount(controller.GetDailyKit().elements[0].rewardType); };
  int daily = controller.GetDailyKit().elements[0].count;
  CHECK(controller.CanHaveFirstTimeKit());
  CHECK(controller.IsOnSale());
  Buy(shop, Payment::Pays, 31);
  CHECK_FALSE(controller.CanHaveFirstTimeKit());
  CHECK(controller.IsSubscriptionActive());
  CHECK(presents() == daily);
  double hard = shop.Hard();

  Time::DriveByHand(TestShop::kNow + 3 * kDay);
  shop.Restart();
  IAPController::Get().Init();
  shop.EnterLevel();
  SubscriptionController::Get().Init().Forget();
  shop.Wait(2);
  auto& later = SubscriptionController::Get();
  CHECK(later.Record().GetRewardCount(later.GetDailyKit().elements[0].rewardType) == 4 * daily);
  CHECK(shop.Hard() == hard);
}

TEST_CASE("who subscribes again gets nothing for the days between") {
  constexpr int kDay = 24 * 3600;
  TestShop shop;
  PlayerUserStorage::Get().GetData().adSkipType = AdSkipType::AdTicket;
  shop.EnterLevel();
  IAPController::Get().Init();
  SubscriptionController::Get().Init().Forget();
  shop.Wait(2);
  auto& controller = SubscriptionController::Get();
  controller.Record().lastRewardTime = SubscriptionController::LocalNow() - 50 * kDay;
  OutsideWorld::Get().payment = Payment::Pays;
  ShopController::Get().BuyShopItem(shop.Slot(31));
  for (int i = 0; i < 20; ++i) {
    shop.Wait(0.25);
    Ticker::OnTick().Raise();
  }
  auto& present = controller.GetDailyKit().elements[0];
  CHECK(controller.Record().GetRewardCount(present.rewardType) == present.count);
}
