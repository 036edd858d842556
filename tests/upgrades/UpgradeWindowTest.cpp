#include <cmath>

#include "advertising/AdManager.h"
#include "engine/input/Finger.h"
#include "equipment/TestWindows.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "level/benches/UpgradeManager.h"
#include "upgrades/UpgradeWindow.h"

namespace {

struct TestUpgrades : TestWindows {
  explicit TestUpgrades(int level = 1) : TestWindows(level) {
    auto& money = LevelHelper::Get();
    money.SpendMoney(money.MyCurrencyProperty().Get());
  }
  // What can't be paid in coins yet. The player has only gems.
  LevelHelper& SellForGems() {
    Give<FeaturesDisablingStorage>(R"([{"id": 0, "upgradesForAdLogicDisabled": true}])");
    Build(0, 30);
    auto& money = LevelHelper::Get();
    money.SpendMoney(money.MyCurrencyProperty().Get());
    PlayerHelper::Get().AddMoney(CurrencyType::Hard, 100, "test");
    return money;
  }
  void Open() {
    UpgradeWindow::ShowAsync(WindowPriority::FromClick).Forget();
    REQUIRE(WaitFor([] { return UpgradeWindow::Get() && UpgradeWindow::Get()->IsInitialized(); }, 0.05));
  }
  Element& Find(std::string_view id, size_t number = 0) {
    std::vector<Element*> shown;
    for (auto* element : FindElements(ElementOf(*UpgradeWindow::Get()), id))
      if (element->IsActiveInTree()) shown.push_back(element);
    REQUIRE(shown.size() > number);
    return *shown[number];
  }
  bool Offers() { return FindElements(ElementOf(*UpgradeWindow::Get()), "hardUpgradeWindow")[0]->IsActive(); }
  const UpgradeData& Cheapest() { return *UpgradeManager::Get().GetNotOpenedUpgrades().front(); }
  size_t Left() { return UpgradeManager::Get().GetNotOpenedUpgrades().size(); }
  double Money() { return LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0); }
};

}  // namespace

TEST_CASE("an upgrade is bought once, however often its row is tapped, and only for enough money") {
  TestUpgrades test;
  double price = test.Cheapest().price;
  size_t count = test.Left();
  LevelHelper::Get().AddMoney(price - 1);
  test.Open();
  Tap(test.Find("btn"));
  CHECK(test.Left() == count);
  double next = UpgradeManager::Get().GetNotOpenedUpgrades()[1]->price;
  LevelHelper::Get().AddMoney(next + 1);
  for (int i = 0; i < 4; ++i) {  // until its row has folded up
    Tap(test.Find("btn"));
    test.Wait(0.05);
  }
  CHECK(test.Left() == count - 1);
  CHECK(test.Money() == next);
  test.Wait(0.5);
  CHECK(FindElements(ElementOf(*UpgradeWindow::Get()), "completeGo")[0]->IsActive() == false);

  while (test.Left() > 0) UpgradeManager::Get().Upgrade(test.Cheapest());
  test.Wait(1);
  CHECK(test.Find("completeGo").IsActive());
}

TEST_CASE("whoever taps on buys one upgrade after the other") {
  TestUpgrades test;
  size_t count = test.Left();
  LevelHelper::Get().AddMoney(1e9);
  test.Open();
  Vector2 place = PixelOf(test.Find("btn"));
  for (int i = 0; i < 4; ++i) {
    Finger().Tap(place);
    test.Wait(0.25);
  }
  CHECK(test.Left() == count - 4);
}

TEST_CASE("what the player can't pay yet is offered for gems, by how long he would wait") {
  TestUpgrades test(3);
  auto& money = test.SellForGems();
  auto [least, most] = SettingsStorage::Get().GetMinMaxHardUpgradePrice();
  double price = std::max<double>(least, std::ceil(test.Cheapest().price / money.GetMoneyForTime(1) * 0.25));
  REQUIRE(price <= most);

  test.Open();
  REQUIRE(test.Offers());
  int id = test.Cheapest().id;
  double gems = test.Gems();
  for (int i = 0; i < 3; ++i) {
    Tap(test.Find("btn"));  // the offer stands above the list
    test.Wait(0.05);
  }
  CHECK(UpgradeManager::Get().HasUpgrade(id));
  CHECK(UpgradeManager::Get().GetCountOfOpennedUpgrades() == 1);
  CHECK(test.Gems() == gems - price);

  UpgradeWindow::Get()->Hide();
  test.Wait(1);
  constexpr int kHoneyPot = 12, kGivesDiscount = 3;
  EquipmentUserStorage::Get().AddEquipment(kHoneyPot, kGivesDiscount).equiped = true;
  double discounted = EquipmentHelper::GetUpgradeDiscountedPrice(test.Cheapest().price);
  CHECK(discounted < test.Cheapest().price);
  money.AddMoney(discounted);
  test.Open();
  CHECK_FALSE(test.Offers());  // he can pay
}

TEST_CASE("who buys one upgrade after the other spends no gems when an offer comes up under his finger") {
  TestUpgrades test(3);
  auto& money = test.SellForGems();
  money.AddMoney(test.Cheapest().price);
  double gems = test.Gems();
  test.Open();
  for (bool isOffered : {false, true}) {
    CHECK(test.Offers() == isOffered);
    Tap(test.Find("btn"));
    test.Wait(0.7);
  }
  CHECK(test.Gems() == gems);
  test.Wait(0.5);
  Tap(test.Find("btn"));
  CHECK(test.Gems() < gems);
}

TEST_CASE("an upgrade for a video comes with its gifts, even if the window is closed meanwhile") {
  struct Gifts : SecondaryEventWindows {
    int count = 0;
    void LetTokensFly(int, Vector2) override { ++count; }
  };
  TestUpgrades test(3);
  Utility::SetTimeDiffServer(0);
  AdManager::Get().Start().Forget();
  auto& upgrades = UpgradeManager::Get();
  while (upgrades.GetUpgradeBuyType(test.Cheapest()) != UpgradeBuyType::SoftOrAd)
    upgrades.Upgrade(test.Cheapest());
  int id = test.Cheapest().id;
  test.Open();
  REQUIRE(WaitFor([] { return AdManager::Get().adIsAvailable(); }, 0.1));
  test.Wait(1);
  Gifts gifts;
  REQUIRE(Tap(test.Find("adButton")));
  UpgradeWindow::Get()->Hide();
  REQUIRE(WaitFor([&] { return upgrades.HasUpgrade(id); }, 0.1));
  CHECK_FALSE(UpgradeWindow::Get());
  CHECK(gifts.count == 1);
}
