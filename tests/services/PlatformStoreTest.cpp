#include <doctest/doctest.h>

#include "TestHome.h"
#include "engine/base/Time.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "services/Services.h"
#include "services/local/OutsideWorld.h"

using Payment = OutsideWorld::Payment;

namespace {

constexpr double kDay = 24 * 3600;

struct Shop : StoreListener {
  TestHome home;
  double today = 1'800'000'000;
  std::string heard;
  PurchaseResult answer = PurchaseResult::Complete;

  Shop() { Open(); }
  void Open() {
    Time::DriveByHand(today);
    PlatformStore::Get().Start({{"gems_50", ProductType::Consumable},
                                {"no_videos", ProductType::NonConsumable},
                                {"ad_skip_pack", ProductType::Subscription},
                                {"not in the store"}},
                               *this);
    Wait(1);
  }
  void Restart() {  // as after a kill
    today = Time::DeviceUtc();
    home.Restart();
    heard = "";
    Open();
  }
  void Wait(double seconds) {
    for (; seconds > 0; seconds -= 0.25) Loop::Frame(0.25);
  }
  void Buy(const std::string& product, Payment payment = Payment::Pays) {
    OutsideWorld::Get().payment = payment;
    PlatformStore::Get().Purchase(product);
    Wait(4);
  }

  void OnInitialized() override { heard += "open, "; }
  void OnInitializeFailed(const std::string&) override { heard += "closed, "; }
  PurchaseResult ProcessPurchase(const StoreProduct& product) override {
    bool isDeferred = product.receipt.find(R"(purchaseState\\\":4)") != std::string::npos;
    heard += (isDeferred ? "ordered " : "bought ") + product.id + ", ";
    return isDeferred ? PurchaseResult::Pending : answer;
  }
  void OnPurchaseFailed(const StoreProduct&, const std::string& reason) override { heard += reason + ", "; }
};

}  // namespace

TEST_CASE("the store knows the prices of the shop") {
  Shop shop;
  CHECK(shop.heard == "open, ");
  CHECK(PlatformStore::Get().Products().size() == 3);
  auto gems = PlatformStore::Get().Find("gems_50");
  REQUIRE(gems);
  CHECK(gems->priceText == "$0.99");
  CHECK(gems->currency == "USD");
  CHECK(gems->receipt.empty());
}

TEST_CASE("each way to pay has its end") {
  struct Case {
    Payment payment;
    const char* heard;
  };
  for (auto [payment, heard] : {Case{Payment::Pays, "open, bought gems_50, bought gems_50, "},
                                Case{Payment::Cancels, "open, UserCancelled, UserCancelled, "},
                                Case{Payment::Fails, "open, PaymentDeclined, PaymentDeclined, "},
                                Case{Payment::PaysLater, "open, ordered gems_50, DuplicateTransaction, "}}) {
    Shop shop;
    shop.Buy("gems_50", payment);
    CHECK(Application::Get().HasFocus());
    shop.Buy("gems_50", payment);
    CHECK(shop.heard == heard);
  }
}

TEST_CASE("a purchase that the game has not granted is delivered again after a restart") {
  Shop shop;
  SUBCASE("because the game could not") {
    shop.answer = PurchaseResult::Pending;
    shop.Buy("gems_50");
    shop.answer = PurchaseResult::Complete;
  }
  SUBCASE("because it was killed when the money was paid") {
    PlatformStore::Get().Purchase("gems_50");
    CHECK_FALSE(Application::Get().HasFocus());
    shop.Wait(2.25);
    CHECK(shop.heard == "open, ");
  }
  shop.Restart();
  CHECK(shop.heard == "open, bought gems_50, ");
  shop.Restart();
  CHECK(shop.heard == "open, ");
}

TEST_CASE("money that comes later completes the purchase, also in a later run") {
  Shop shop;
  shop.Buy("no_videos", Payment::PaysLater);
  SUBCASE("in the same") {
    shop.Wait(60);
    CHECK(shop.heard == "open, ordered no_videos, bought no_videos, ");
  }
  SUBCASE("in a later one") {
    shop.Restart();
    CHECK(shop.heard == "open, ordered no_videos, ");
    shop.today += kDay;
    Time::DriveByHand(shop.today);
    shop.Restart();
    CHECK(shop.heard == "open, bought no_videos, ");
  }
  shop.Restart();
  CHECK(shop.heard == "open, bought no_videos, ");  // the game may have lost it
  bool isSoldAgain = false;
  auto listening = PlatformStore::Get().sold.Subscribe([&](auto&) { isSoldAgain = true; });
  PlatformStore::Get().RestorePurchases().Forget();
  shop.Wait(1);
  CHECK(shop.heard == "open, bought no_videos, bought no_videos, ");
  CHECK_FALSE(isSoldAgain);
  CHECK_FALSE(PlatformStore::Get().Find("no_videos")->receipt.empty());
}

TEST_CASE("a subscription renews itself until the player ends it") {
  Shop shop;
  CHECK_FALSE(PlatformStore::Get().FindSubscription("ad_skip_pack"));
  shop.Buy("ad_skip_pack");
  auto first = PlatformStore::Get().FindSubscription("ad_skip_pack");
  REQUIRE(first);
  CHECK(first->isSubscribed);

  Time::DriveByHand(first->expireTime + kDay);
  CHECK(PlatformStore::Get().FindSubscription("ad_skip_pack")->isSubscribed);
  shop.Restart();
  auto second = PlatformStore::Get().FindSubscription("ad_skip_pack");
  REQUIRE(second);
  CHECK(second->expireTime > first->expireTime);

  OutsideWorld::Get().keepsSubscriptions = false;
  Time::DriveByHand(second->expireTime + 1);
  CHECK(PlatformStore::Get().FindSubscription("ad_skip_pack")->isExpired);
  shop.today = Time::DeviceUtc();
  shop.Open();
  CHECK(PlatformStore::Get().Find("ad_skip_pack")->receipt.empty());
}

TEST_CASE("a store out of reach says so and opens later") {
  Shop shop;
  OutsideWorld::Get().areServicesUp = false;
  shop.Open();
  OutsideWorld::Get().areServicesUp = true;
  shop.Open();
  CHECK(shop.heard == "open, closed, open, ");
}
