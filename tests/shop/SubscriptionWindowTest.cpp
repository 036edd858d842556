#include "TestBackend.h"
#include "app/Ticker.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Tap.h"
#include "shop/IAPController.h"
#include "shop/SubscriptionController.h"
#include "shop/TestShop.h"
#include "shop/subscription/SubscriptionWindow.h"

namespace {

Element& Open(TestShop& shop) {
  SubscriptionWindow::ShowAsync(WindowPriority::FromClick).Forget();
  REQUIRE(WaitFor([] { return SubscriptionWindow::Get(); }));
  shop.Wait(0.5);
  return ElementOf(*SubscriptionWindow::Get());
}
bool IsShown(Element& window, const char* id) { return FindElements(window, id).at(0)->IsActiveInTree(); }

}  // namespace

TEST_CASE("the window of an ended subscription closes only when its presents are taken") {
  TestShop shop;
  shop.EnterLevel();
  ShopController::Get();
  auto& record = SubscriptionController::Get().Record();
  record.firstSubscribeTime = 1;
  ShopKitElement gems;
  gems.rewardType = KitElementType::Hard;
  gems.count = 6;
  record.AddReward(gems);
  auto& window = Open(shop);
  CHECK(IsShown(window, "claimRemainingGO"));
  CHECK_FALSE(IsShown(window, "buyButtonGO"));
  CHECK_FALSE(IsShown(window, "closeButton"));
  SubscriptionWindow::Get()->Hide();
  shop.Wait(0.5);
  REQUIRE(SubscriptionWindow::Get());
  auto* claim = static_cast<Element*>(FindElements(window, "claimRemainingGO").at(0)->Children().back());
  REQUIRE(Tap(*claim));
  shop.Wait(0.5);
  CHECK_FALSE(SubscriptionWindow::Get());
  CHECK(shop.Hard() == 6);
  CHECK_FALSE(record.HasReward());
}

TEST_CASE("premium is bought in its window, which then gives the presents of the first day") {
  TestShop shop;
  PlayerUserStorage::Get().GetData().adSkipType = AdSkipType::AdTicket;
  shop.EnterLevel();
  IAPController::Get().Init();
  SubscriptionController::Get().Init().Forget();
  shop.Wait(2);
  auto tickets = [] { return PlayerHelper::Get().TicketsProperty().Get().count; };
  auto& window = Open(shop);
  CHECK(IsShown(window, "instaGO"));
  OutsideWorld::Get().payment = OutsideWorld::Payment::Pays;
  REQUIRE(Tap(*FindElements(window, "buyButton").at(0)));
  shop.Wait(5);
  CHECK_FALSE(IsShown(window, "instaGO"));
  CHECK(IsShown(window, "timerGO"));
  CHECK(tickets() == 30);
  auto* take = FindElements(*FindElements(window, "dailySlots").at(0), "takeButton").at(0);
  REQUIRE(Tap(*take));
  CHECK(tickets() == 40);
  CHECK_FALSE(take->IsActiveInTree());
  SubscriptionWindow::Get()->Hide();
  shop.Wait(0.5);
  CHECK_FALSE(SubscriptionWindow::Get());
}

TEST_CASE("presents that an ended subscription left come up at the next start") {
  for (bool hasPresents : {true, false}) {
    TestShop shop;
    LockedButton premium;  // is open
    LockedButtonController::Get().RegisterButton(TutorialUnlockButtonType::Prem, premium);
    PlayerUserStorage::Get().GetData().adSkipType = AdSkipType::AdTicket;
    auto& controller = SubscriptionController::Get();
    if (hasPresents) controller.Record().AddReward(controller.GetDailyKit().elements.front());
    IAPController::Get().Init();
    controller.Init().Forget();
    shop.Wait(2);
    CHECK_FALSE(SubscriptionWindow::Get());
    shop.EnterLevel();
    shop.Wait(1);
    CHECK(WaitFor([] { return !WindowController::Get().AnyWindowIsLoading(); }));
    CHECK(bool(SubscriptionWindow::Get()) == hasPresents);
  }
}

TEST_CASE("where only another device's store knows the subscription, each day is paid when it comes") {
  constexpr int kDay = 24 * 3600, kDays = 30;
  TestShop shop;
  PlayerUserStorage::Get().GetData().adSkipType = AdSkipType::AdTicket;
  shop.EnterLevel();
  auto& controller = SubscriptionController::Get();
  auto& record = controller.Record();
  record.lastRewardTime = SubscriptionController::LocalNow();
  record.expireTime = record.lastRewardTime + kDays * kDay;
  IAPController::Get().Init();
  controller.Init().Forget();
  shop.Wait(2);
  CHECK_FALSE(record.HasReward());
  auto& present = controller.GetDailyKit().elements.front();
  for (int day = 1; day <= kDays + 1; ++day) {
    Loop::Frame(kDay);
    Ticker::OnTick().Raise();
    CHECK(record.GetRewardCount(present.rewardType) == std::min(day, kDays) * present.count);
  }
  CHECK(record.expireTime == 0);
}

TEST_CASE("days that only the first device's store knows to be paid are given there") {
  constexpr int kDay = 24 * 3600;
  TestShop shop;
  auto start = [&] {
    PlayerUserStorage::Get().GetData().adSkipType = AdSkipType::AdTicket;
    shop.EnterLevel();
    IAPController::Get().Init();
    SubscriptionController::Get().Init().Forget();
    shop.Wait(2);
  };
  start();
  OutsideWorld::Get().payment = OutsideWorld::Payment::Pays;
  ShopController::Get().BuyShopItem(TestShop::Slot(31));
  shop.Wait(5);
  OutsideWorld::Get().keepsSubscriptions = false;  // as another device sees it
  Time::DriveByHand(TestShop::kNow + 35 * kDay);
  Ticker::OnTick().Raise();
  CHECK_FALSE(SubscriptionController::Get().IsSubscriptionActive());
  Time::DriveByHand(TestShop::kNow + 40 * kDay);
  shop.Restart();
  start();
  auto daysPaid = [] {
    auto& controller = SubscriptionController::Get();
    auto& present = controller.GetDailyKit().elements.front();
    return controller.Record().GetRewardCount(present.rewardType) / present.count;
  };
  constexpr int kPaid = 41;
  CHECK(daysPaid() == kPaid);
  auto& record = SubscriptionController::Get().Record();
  record.lastRewardTime -= 60 * kDay;  // the save is older than the purchase
  SubscriptionUserStorage::Get().UpdateItem(record);
  shop.Restart();
  start();
  CHECK(daysPaid() == kPaid + kPaid);
}
