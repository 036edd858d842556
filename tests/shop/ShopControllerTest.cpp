#include "TestBackend.h"
#include "equipment/skins/SkinWindows.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/money/TokenUserStorage.h"
#include "game/shop/MoneyBoxUserStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "shop/MoneyBoxController.h"
#include "shop/ShopEventController.h"
#include "shop/TestShop.h"

namespace {

struct Benches : LevelBenches {
  double income = 0;
  double GetTotalSumPerSecond(EBenchRevenueConditionType) override { return income; }
};

constexpr int kSlot = 900;

void GiveSlot(const std::string& fields) {
  Give<ShopSlotDataStorage>(R"([{"id":900,"slotType":3,"rewardType":2,"rewardCount":10)" + fields + "}]");
}

}  // namespace

TEST_CASE("a slot is on sale for its time, rests, and comes back or not") {
  struct Moment {
    int seconds;
    bool isOnSale;
  };
  struct Case {
    const char* name;
    std::string fields;
    std::vector<Moment> moments;
  };
  for (auto& [name, fields, moments] : std::vector<Case>{
           {"once", R"(,"lifetime":3600)", {{0, true}, {3599, true}, {3600, false}, {9'999'999, false}}},
           {"later",
            R"(,"lifetime":3600,"activationDelay":600)",
            {{0, false}, {599, false}, {600, true}, {4199, true}, {4200, false}}},
           {"again and again",
            R"(,"lifetime":3600,"restartTime":7200)",
            {{0, true}, {3600, true}, {3601, false}, {10799, false}, {10800, true}}},
           {"always", "", {{0, true}, {9'999'999, true}}}}) {
    CAPTURE(name);
    TestShop shop;
    shop.EnterLevel();
    GiveSlot(fields);
    for (auto [seconds, isOnSale] : moments) {
      CAPTURE(seconds);
      Time::DriveByHand(TestShop::kNow + seconds);
      CHECK(ShopController::Get().CheckSlotActivation(kSlot) == isOnSale);
    }
  }
}

TEST_CASE("a wrong clock moves no offer and ends no rest while the server's time isn't back") {
  TestShop shop;
  shop.EnterLevel();
  constexpr int kDay = 24 * 3600;
  GiveSlot(R"(,"lifetime":3600,"restartTime":7200)");
  Give<ShopSlotDataStorage>(
      R"([{"id":901,"slotType":3,"rewardType":2,"rewardCount":10,"purchaseLimit":1,"restartTime":3600}])");
  auto& controller = ShopController::Get();
  auto areOnSale = [&] {
    return std::pair(controller.CheckSlotActivation(kSlot), controller.CheckSlotActivation(901));
  };
  controller.BuyShopItem(shop.Slot(901));
  CHECK(areOnSale() == std::pair(true, false));
  Utility::ResetTimeDiffServer();
  for (int days : {9, -9}) {
    Time::DriveByHand(TestShop::kNow + days * kDay);
    areOnSale();
  }
  Utility::SetTimeDiffServer(9 * kDay);
  CHECK(areOnSale() == std::pair(true, false));
  Utility::SetTimeDiffServer(9 * kDay + 3601);
  CHECK(areOnSale() == std::pair(false, true));
}

TEST_CASE("a sold-out slot sells again after its rest") {
  TestShop shop;
  shop.EnterLevel();
  GiveSlot(R"(,"purchaseLimit":1,"restartTime":86400)");
  auto buy = [&] { ShopController::Get().BuyShopItem(shop.Slot(kSlot)); };
  buy();
  buy();
  CHECK(shop.Hard() == 10);
  CHECK_FALSE(ShopController::Get().CheckSlotActivation(kSlot));
  Time::DriveByHand(TestShop::kNow + 86400);
  CHECK(ShopController::Get().CheckSlotActivation(kSlot));
  buy();
  CHECK(shop.Hard() == 20);
}

TEST_CASE("gems buy time only where it brings money") {
  TestShop shop;
  shop.EnterLevel();
  Benches benches;
  Give<ShopKitStorage>(R"([{"id":900,"elements":[{"rewardType":6,"count":60}]}])");
  Give<ShopSlotDataStorage>(R"([{"id":900,"slotType":1,"rewardType":5,"rewardId":900,"price":30}])");
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 50, "gift");
  ShopController::Get().BuyShopItem(shop.Slot(kSlot));
  CHECK(shop.Hard() == 50);
  benches.income = 2;
  ShopController::Get().BuyShopItem(shop.Slot(kSlot));
  CHECK(shop.Hard() == 20);
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get().count > 0);
  ShopController::Get().BuyShopItem(shop.Slot(kSlot));  // 20 are too few
  CHECK(shop.Hard() == 20);
}

TEST_CASE("the money box pays its tokens up to its maximum and goes on to the next") {
  TestShop shop;
  shop.EnterLevel();
  auto& boxes = MoneyBoxController::Get();
  boxes.Init();
  auto& box = boxes.GetCurrentLevelConfig();
  TokenUserStorage::Get().AddToken(box.tokenId, box.minimalTokenCount - 1);
  CHECK_FALSE(boxes.CanBePurchased());
  TokenUserStorage::Get().AddToken(box.tokenId, box.maximumTokenCount);
  CHECK(boxes.CanBePurchased());
  boxes.HandleCompletedPurchase();
  CHECK(shop.Hard() == box.maximumTokenCount);
  CHECK(boxes.Tokens().count == 0);
  if (box.nextLevelId > 0) CHECK(boxes.GetCurrentLevelConfig().id == box.nextLevelId);
}

TEST_CASE("the player sees the uniform that he has bought or won") {
  constexpr int kSaversClub = 5;
  TestShop shop;
  shop.EnterLevel();
  SUBCASE("bought") {
    Give<ShopSlotDataStorage>(R"([{"id":900,"slotType":1,"rewardType":9,"rewardId":5}])");
    ShopController::Get().BuyShopItem(shop.Slot(kSlot));
  }
  SUBCASE("won") { MoneyBoxController::Get().Reward(3); }
  CHECK(StaffSkinsUserStorage::Get().GetData().IsClaimed(kSaversClub));
  CHECK(WaitFor([] { return SkinReceivedWindow::Get() != nullptr; }));
}

TEST_CASE("a sale puts its slots on sale, and what the player bought in an earlier one counts no more") {
  TestShop shop;
  shop.EnterLevel();
  PlayerUserStorage::Get().GetData().cityPassed = {1};
  PlayerUserStorage::Get().GetData().cityID = 2;
  GiveSlot(R"(,"purchaseLimit":1)");
  Give<ShopEventStorage>(R"([{"id":900,"slots":[900]}])");
  Give<ShopEventSchedulerStorage>(R"([{"id":900,"shopEventId":900,
      "startTimeDate":"2027-01-15 08:01:00","endTimeDate":"2027-01-15 09:00:00"}])");  // a minute from now
  auto& slot = shop.Slot(kSlot);
  auto& record = *ShopSlotUserDataStorage::Get().GetDataOrCreateNew(kSlot, true);
  record.buyCount = 1;
  constexpr auto kShop = TutorialUnlockButtonType::ShopButton;
  auto& buttons = LockedButtonController::Get();
  Utility::ResetTimeDiffServer();
  Time::DriveByHand(TestShop::kNow + 600);  // by a wrong clock
  ShopEventController::Get().Init();
  CHECK(slot.DisabledFromAction);
  CHECK(record.buyCount == 1);
  buttons.UnRegisterButton(kShop, shop.shopButton);
  Utility::SetTimeDiffServer(-600);  // the player can't enter the shop yet
  buttons.RegisterButton(kShop, shop.shopButton);
  buttons.OnUnlock.Raise(kShop);
  CHECK(slot.DisabledFromAction);
  Time::DriveByHand(TestShop::kNow + 661);
  ShopEventController::Get().Update();
  CHECK_FALSE(slot.DisabledFromAction);
  CHECK(record.buyCount == 0);
  REQUIRE(ShopEventController::Get().GetScheduler(slot));
  Time::DriveByHand(TestShop::kNow + 4201);
  ShopEventController::Get().Update();
  CHECK(slot.DisabledFromAction);
}
