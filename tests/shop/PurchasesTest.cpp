// Real money: whatever happens on the way, what was paid for arrives once.
#include "FullDisk.h"
#include "TestBackend.h"
#include "advertising/AdManager.h"
#include "app/Ticker.h"
#include "engine/base/Cipher.h"
#include "engine/device/Preferences.h"
#include "game/money/TokenUserStorage.h"
#include "game/player/UserServerId.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/shop/SubscriptionUserStorage.h"
#include "server/GetSaveCommand.h"
#include "services/Services.h"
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

// Nobody has waited for the disk to write the log of the last changes.
void CutPower(TestShop& shop) {
  auto before = shop.home.folder, left = before;
  left += "-left";
  std::filesystem::copy(before, left, std::filesystem::copy_options::recursive);
  std::filesystem::remove(left / "user.sqlite-wal");
  shop.home.folder = left;
  shop.Restart();
  std::filesystem::remove_all(before);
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
  Buy(shop, Payment::PaysLater, kGems);
  Buy(shop, Payment::Pays, kGems, [&] { done += "late "; });  // the store doesn't sell it twice at a time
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

TEST_CASE("a receipt buys what it was written for, and only once") {
  // A store that delivers what a cheat has put together.
  struct Forged : PlatformStore {
    StoreListener* listener = nullptr;
    std::vector<StoreProduct> none;
    void Start(std::vector<ProductDefinition>, StoreListener& newListener) override {
      listener = &newListener;
    }
    const std::vector<StoreProduct>& Products() const override { return none; }
    std::optional<StoreSubscription> FindSubscription(const std::string&) const override { return {}; }
    void Purchase(const std::string&, const std::string&) override {}
    Task<bool> RestorePurchases() override { co_return true; }
  };
  TestShop shop;
  shop.EnterLevel();
  auto owned = std::make_unique<Forged>();
  auto& store = *owned;
  Services::Get().platformStore = std::move(owned);
  auto key = MakePrivateKey();
  Settings::Get().storeKey = PublicKeyOf(key);
  IAPController::Get().Init();
  Json purchase{{"productId", "gems_25"}, {"purchaseToken", "token"}, {"purchaseState", 1}};
  std::string text = purchase.dump();
  StoreProduct bought{
      .id = "gems_25",
      .receipt = Json{{"Payload", Json{{"json", text}, {"signature", Sign(text, key)}}.dump()}}.dump(),
      .transactionId = "1"};
  auto deliver = [&](const std::string& product, const std::string& transaction) {
    bought.id = product;
    bought.transactionId = transaction;
    return store.listener->ProcessPurchase(bought);
  };
  CHECK(deliver("gems_650", "1") == PurchaseResult::Pending);
  CHECK(shop.Hard() == 0);
  CHECK(deliver("gems_25", "1") == PurchaseResult::Complete);
  CHECK(deliver("gems_25", "2") == PurchaseResult::Complete);
  CHECK(shop.Hard() == 25);
}

TEST_CASE("what was paid for before a sale began or ended comes after that, too") {
  constexpr int kDoubleIncome = 13;
  for (bool isSale : {false, true}) {
    TestShop shop;
    auto enter = [&](bool isSaleOn) {
      auto slot = shop.Slot(kDoubleIncome);
      slot.isSale = isSaleOn;
      ShopSlotDataStorage::Get().UpdateItemByRemoteConfig(slot);
      shop.EnterLevel();
      IAPController::Get().Init();
      shop.Wait(2);
    };
    enter(isSale);
    Buy(shop, Payment::PaysLater, kDoubleIncome);
    shop.Restart();
    shop.Wait(60);
    enter(!isSale);
    CHECK(PlayerUserStorage::Get().IsX2RevenueActive());
  }
}

TEST_CASE("an event's kit whose money comes after the event waits until the player is there again") {
  constexpr int kBakersKit = 24, kWeek = 7 * 24 * 3600;
  TestShop shop;
  std::string tokens;  // before he enters the week's event, and in it
  auto count = [&] {
    shop.Wait(1);
    tokens += PlayerUserStorage::Get().GetEventTokens().ToString() + " ";
  };
  for (int week = 0; week <= 3; ++week) {
    if (week > 0) {
      shop.home.Restart();
      shop.Begin(TestShop::kNow + week * kWeek);
    }
    shop.EnterLevel();
    IAPController::Get().Init();
    count();
    PlayerUserStorage::Get().SetCurrentEvent(EventScheduleController::Get().CurrentEvent());
    LevelController::Get().OnEventEntered.Raise();
    if (week == 0) Buy(shop, Payment::PaysLater, kBakersKit);
    count();
  }
  CHECK(tokens == "0 0 0 0 0 0 0 500 ");
}

// As long as it lives, mistakes are logged as in the players' game.
struct Tolerance {
  Tolerance() { Mistakes::endTheGame = false; }
  ~Tolerance() { Mistakes::endTheGame = true; }
};

TEST_CASE("a purchase that could be given only in part is taken back, and given once as a whole") {
  TestShop shop;
  shop.EnterLevel();
  LevelHelper::Get().AddMoney(5);
  int tries = 0;
  auto grant = [&] {
    return ShopController::Get().GrantPurchase("order", [&] {
      PlayerHelper::Get().AddMoney(CurrencyType::Hard, 10, "shop");
      LevelHelper::Get().AddMoney(100);
      TokenUserStorage::Get().AddToken(7, 3);
      if (++tries == 1) throw std::runtime_error("the chest is missing");
    });
  };
  auto given = [&] {
    return std::tuple(PlayerHelper::Get().MyHardProperty().Get().count,
                      LevelHelper::Get().MyCurrencyProperty().Get().count,
                      TokenUserStorage::Get().GetDataOrCreateNew(7, true)->countReactive.Get());
  };
  {
    Tolerance mistakes;
    CHECK_FALSE(grant());
  }
  CHECK(given() == std::tuple(0, 5, 0));
  CHECK(grant());
  CHECK(grant());
  CHECK(tries == 2);
  CHECK(given() == std::tuple(10, 105, 3));
  shop.Restart();
  shop.EnterLevel();
  CHECK(given() == std::tuple(10, 105, 3));
}

TEST_CASE("what was paid for while nothing could be stored comes as soon as it can") {
  TestShop shop;
  shop.EnterLevel();
  IAPController::Get().Init();
  shop.Wait(1);
  auto& database = DBHelper::Provider();
  database.Execute("CREATE TRIGGER Full BEFORE INSERT ON PlayerData BEGIN SELECT RAISE(ABORT, 'full'); END");
  {
    Tolerance mistakes;
    Buy(shop, Payment::Pays);
  }
  CHECK(shop.Hard() == 0);
  database.Execute("DROP TRIGGER Full");
  shop.Wait(10);
  CHECK(shop.Hard() == 25);
}

TEST_CASE("the store is asked again until it has delivered what was paid for") {
  TestShop shop;
  shop.EnterLevel();
  IAPController::Get().Init();
  shop.Wait(1);
  Utility::ResetTimeDiffServer();  // as the store's page covers the game
  Buy(shop, Payment::Pays);
  OutsideWorld::Get().areServicesUp = false;
  Utility::SetTimeDiffServer(0);
  shop.Wait(20);
  CHECK(shop.Hard() == 0);
  OutsideWorld::Get().areServicesUp = true;
  shop.Wait(30);
  CHECK(shop.Hard() == 25);
}

TEST_CASE("a store that can't be reached at the start sells as soon as it can") {
  TestShop shop;
  shop.EnterLevel();
  OutsideWorld::Get().areServicesUp = false;
  IAPController::Get().Init();
  shop.Wait(40);
  OutsideWorld::Get().areServicesUp = true;
  shop.Wait(20);
  Buy(shop, Payment::Pays);
  CHECK(shop.Hard() == 25);
}

TEST_CASE("purchases from a second device are new ones") {
  TestShop shop;
  shop.EnterLevel();
  for (int device = 1; device <= 2; ++device) {
    IAPController::Get().Init();
    shop.Wait(1);
    Buy(shop, Payment::Pays);
    CHECK(shop.Hard() == device * 25);
    std::filesystem::remove_all(shop.home.folder / "services");
    shop.Restart();
    shop.EnterLevel();
  }
}

TEST_CASE("a kill between the payment and the goods costs nothing") {
  TestShop shop;
  PlayerUserStorage::Get().UpdateEventTokens(Currency(CurrencyType::EventToken, 100));
  PlayerUserStorage::Get().UpdateTickets(Currency(CurrencyType::AdTicket, 1));
  shop.EnterLevel();
  auto before = shop.home.folder, killed = before;
  killed += "-killed";
  auto kill = [&] { std::filesystem::copy(before, killed, std::filesystem::copy_options::recursive); };
  Subscriber listener;
  SUBCASE("in tokens") {
    Give<ShopSlotDataStorage>(R"([{"id":900,"slotType":4,"rewardType":2,"rewardCount":10,"price":30}])");
    PlayerUserStorage::Get().OnEventTokenChanged.Subscribe(&listener, [&](auto&) { kill(); });
    ShopController::Get().BuyShopItem(shop.Slot(900));
    CHECK(shop.Hard() == 10);
  }
  SUBCASE("with a ticket") { AdManager::Get().Watch("staff_ad", kill).Forget(); }
  shop.home.folder = killed;
  shop.Restart();
  std::filesystem::remove_all(before);
  CHECK(PlayerUserStorage::Get().GetEventTokens() == 100);
  CHECK(PlayerUserStorage::Get().GetTicketCount() == 1);
}

TEST_CASE("what was bought for money outlives a power cut") {
  TestShop shop;
  shop.EnterLevel();
  auto give = [] { PlayerHelper::Get().AddMoney(CurrencyType::Hard, 10, "shop"); };
  SUBCASE("") {}
  SUBCASE("though the game was killed before the disk had it, and the store reports it again") {
    give();
    PlayerUserStorage::Get().RememberGrantedPurchase("order", 1);
  }
  CHECK(ShopController::Get().GrantPurchase("order", give));
  CutPower(shop);
  CHECK(shop.Hard() == 10);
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
    Tolerance mistakes;
    CHECK_FALSE(grant());
  }
  shop.Restart();
  shop.EnterLevel();
  CHECK(shop.Hard() == 0);
  CHECK(grant());
  CHECK(grant());
  CHECK(shop.Hard() == 10);
}

TEST_CASE("the store keeps a sale while the player's record can't be stored") {
  TestShop shop;
  shop.EnterLevel();
  auto grant = [] {
    return ShopController::Get().GrantPurchase(
        "order", [] { PlayerHelper::Get().AddMoney(CurrencyType::Hard, 10, "shop"); });
  };
  auto& player = PlayerUserStorage::Get();
  for (double revenue : {std::numeric_limits<double>::quiet_NaN(), 1e308, 1e308})
    player.AddAdRevenue(revenue);
  CHECK(player.UpdateItem(player.GetData()));
  player.GetData().totalAdRevenue = std::numeric_limits<double>::infinity();
  {
    Tolerance mistakes;
    CHECK_FALSE(grant());
  }
  shop.Restart();
  shop.EnterLevel();
  CHECK(shop.Hard() == 0);
  CHECK(grant());
  CHECK(shop.Hard() == 10);
}

TEST_CASE("a web order is remembered until it is granted, also through a power cut") {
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
    CutPower(shop);
    GetSaveCommand::Country() = "ru";
    enter();
  }
  SUBCASE("in another country, whose shop stays the store") {
    shop.Restart();
    GetSaveCommand::Country() = "de";
    IAPXsollaController::Get().RestartWebPayment();
    shop.EnterLevel();
    REQUIRE(WaitFor([&] { return shop.Hard() > 0; }, 0.1));
    CHECK_FALSE(IAPXsollaController::Get().Inited());
  }
  SUBCASE("when the player comes back, after a sale has begun") {
    Give<ShopSlotDataStorage>(
        R"([{"id":1,"rewardType":2,"rewardCount":25,"storeId":"gems_25","saleStoreId":"sale","isSale":true}])");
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

// A player who pays on the web.
struct WebCustomer {
  TestBackend backend;
  TestShop shop;

  WebCustomer() {
    SetUserServerId("7");
    GetSaveCommand::Country() = "ru";
    auto start = IAPXsollaController::Get().Init();
    REQUIRE(WaitFor([&] { return start.IsOver(); }, 0.1));
    shop.EnterLevel();
    shop.Wait(2);
  }
};

TEST_CASE("the web shop is asked again until it tells what became of an order") {
  WebCustomer player;
  OutsideWorld::Get().payment = Payment::Pays;
  ShopController::Get().BuyShopItem(player.shop.Slot(kGems));
  player.shop.Wait(3);  // paid, and the page is still open
  OutsideWorld::Get().areServicesUp = false;
  player.shop.Wait(20);
  CHECK(player.shop.Hard() == 0);
  OutsideWorld::Get().areServicesUp = true;
  player.shop.Wait(30);
  CHECK(player.shop.Hard() == 25);
}

TEST_CASE("what was paid for on the web while nothing could be stored comes as soon as it can") {
  WebCustomer player;
  OutsideWorld::Get().payment = Payment::Pays;
  ShopController::Get().BuyShopItem(player.shop.Slot(kGems));
  player.shop.Wait(2);
  auto& database = DBHelper::Provider();
  database.Execute(
      "CREATE TRIGGER Full BEFORE INSERT ON ShopSlotUserData BEGIN SELECT RAISE(ABORT, 'full'); END");
  {
    Tolerance mistakes;
    player.shop.Wait(5);
  }
  CHECK(player.shop.Hard() == 0);
  database.Execute("DROP TRIGGER Full");
  player.shop.Wait(10);
  CHECK(player.shop.Hard() == 25);
}

TEST_CASE("nobody is asked to pay on the web while the game couldn't remember it") {
  WebCustomer player;
  int asked = 0;
  Subscriber listener;
  WebPayment::Get().pageOpened.Subscribe(&listener, [&] { ++asked; });
  {
    FullDisk disk;
    Buy(player.shop, Payment::Pays);
  }
  CHECK(asked == 0);
  Buy(player.shop, Payment::Pays);
  CHECK(asked == 1);
  CHECK(player.shop.Hard() == 25);
}

TEST_CASE("what is sold once is paid for once on the web") {
  constexpr int kOnce = 49;
  WebCustomer player;
  auto& orders = PlayerUserStorage::Get().GetXsollaPurchases();
  Buy(player.shop, Payment::Cancels, kOnce);
  REQUIRE(orders.size() == 1);
  int order = orders[0];
  Buy(player.shop, Payment::PaysLater, kOnce);  // on the same page
  Buy(player.shop, Payment::Pays, kOnce);       // is paid already
  CHECK(orders == std::vector{order});
  CHECK(player.shop.Hard() == 0);
  player.shop.Wait(60);
  Buy(player.shop, Payment::Pays, kOnce);
  CHECK(player.shop.Hard() == player.shop.Slot(kOnce).rewardCount);
  CHECK(orders.empty());
}

TEST_CASE("a subscription that has ended is sold again at once") {
  TestShop shop;
  PlayerUserStorage::Get().GetData().adSkipType = AdSkipType::AdTicket;
  shop.EnterLevel();
  IAPController::Get().Init();
  SubscriptionController::Get().Init().Forget();
  shop.Wait(2);
  Buy(shop, Payment::Pays, 31);
  auto& controller = SubscriptionController::Get();
  CHECK(controller.IsSubscriptionActive());
  OutsideWorld::Get().keepsSubscriptions = false;
  Time::DriveByHand(TestShop::kNow + 31 * 24 * 3600);
  Ticker::OnTick().Raise();
  CHECK(controller.IsOnSale());
  Buy(shop, Payment::Pays, 31);
  CHECK(controller.IsSubscriptionActive());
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
  auto presents = [&] {
    return controller.Record().GetRewardCount(controller.GetDailyKit().elements[0].rewardType);
  };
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

TEST_CASE("what is owned for ever comes back to a game that has lost it, and is counted once") {
  constexpr int kNoVideos = 11;
  TestShop shop;
  shop.EnterLevel();
  IAPController::Get().Init();
  shop.Wait(1);
  Buy(shop, Payment::Pays, kNoVideos);
  auto start = [&] {
    shop.Restart();
    IAPController::Get().Init();
    shop.EnterLevel();
    shop.Wait(3);
    CHECK(PlayerUserStorage::Get().IsAdSkipped());
    CHECK(PlayerUserStorage::Get().GetData().purchasedInApps == std::vector{kNoVideos});
  };
  PlayerUserStorage::Get().GetData().grantedPurchases.clear();  // an old save has none
  PlayerUserStorage::Get().AcceptLicense();
  start();
  auto& player = PlayerUserStorage::Get();
  player.GetData() = PlayerUserData();
  player.UpdateItem(player.GetData());
  start();
}

TEST_CASE("what is owed is given once, as soon as it can be") {
  constexpr int kSeasonTicket = 250;
  TestShop shop;
  auto& player = PlayerUserStorage::Get();
  player.GetData().owedPurchases = {{"a", {kGems, 2}}, {"b", {kSeasonTicket}}};
  player.UpdateItem(player.GetData());
  for (int start = 1; start <= 2; ++start) {
    ShopController::GiveOwedPurchases().Forget();
    shop.Wait(1);
    CHECK(shop.Hard() == (start == 1 ? 0 : 80));
    shop.EnterLevel();
    shop.Wait(1);
    CHECK(shop.Hard() == 80);
    auto& owed = PlayerUserStorage::Get().GetData().owedPurchases;
    REQUIRE(owed.size() == 1);
    CHECK(owed[0].id == "b");  // no season runs
    shop.Restart();
  }
}
