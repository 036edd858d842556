#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "game/GiveRows.h"
#include "game/PlayEvent.h"
#include "game/money/PlayerHelper.h"
#include "level/LevelNews.h"
#include "level/SpawnedBox.h"
#include "level/TestRestaurant.h"
#include "level/benches/BenchTable.h"
#include "level/benches/BenchTableView.h"
#include "level/benches/UpgradeManager.h"
#include "level/people/WorkerSpawner.h"
#include "sound/WasHeard.h"

namespace {

constexpr bool kNoGuests = false;

void GiveBench(const std::string& prices) {
  Give<BenchStorage>(R"([{"id":11,"installPrice":40,"baseTTW":10,)" + prices + "}]");
}

}  // namespace

TEST_CASE("each level of a bench counts in whole coins, and at least one more") {
  struct Row {
    std::string prices;
    std::vector<double> upgrades, revenues;  // from level 1 on; level 5 doubles the revenue
  };
  for (auto& [prices, upgrades, revenues] :
       {Row{R"("baseUpgradePrice":10,"baseRevenue":5)", {10, 12, 14, 16}, {5, 6, 7, 8, 17}},
        Row{R"("baseUpgradePrice":3,"baseRevenue":0)", {3, 4}, {0, 1, 2}},
        Row{R"("baseUpgradePrice":100,"baseRevenue":100,"lvlsPriceOverride":[2,3],
            "coefficientsPriceOverride":[1.5,1.3],"lvlsRevenueOverride":[3],"coefficientsRevenueOverride":[2])",
            {100, 150, 195, 234},
            {100, 200, 400, 432}}}) {
    CAPTURE(prices);
    TestRestaurant restaurant(1, kNoGuests);
    GiveBench(prices);
    auto& bench = *restaurant.manager->benches[0];
    for (int level = 1; level <= 5; ++level) {
      restaurant.Build(0, level);
      if (level <= int(upgrades.size()))
        CHECK(bench.GetUpgradePriceWithBonuses() == upgrades[size_t(level - 1)]);
      if (level <= int(revenues.size())) CHECK(bench.Revenue() == revenues[size_t(level - 1)]);
    }
  }
}

TEST_CASE("a bench costs money, and comes back after a kill as it was") {
  TestRestaurant restaurant(1, kNoGuests);
  auto* bench = restaurant.manager->benches[0].Get();
  auto& money = LevelHelper::Get();
  bench->Install();
  CHECK_FALSE(bench->isOpened());
  money.AddMoney(54);
  bench->Install();
  CHECK(bench->isOpened());
  CHECK(money.MyCurrencyProperty().Get() == 14);
  CHECK_FALSE(bench->CanUpgrade());  // for 15
  bench->Upgrade();
  CHECK(bench->Lvl() == 1);

  restaurant.Build(0, 17);
  double price = bench->GetUpgradePriceWithBonuses(), revenue = bench->Revenue();
  CHECK(bench->countOfOpenedTables() == 3);
  Currency left = money.MyCurrencyProperty().Get();
  restaurant.KillAndRestart();
  bench = restaurant.manager->benches[0].Get();
  CHECK(bench->Lvl() == 17);
  CHECK(bench->GetUpgradePriceWithBonuses() == price);
  CHECK(bench->Revenue() == revenue);
  CHECK(bench->countOfOpenedTables() == 3);
  CHECK_FALSE(bench->HaveBoxes());
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get() == left);

  restaurant.Build(0, 25);
  bench->Upgrade();
  bench->Install();  // a second tap
  CHECK(bench->Lvl() == 25);

  restaurant.manager->ClearBenches();
  restaurant.KillAndRestart();
  CHECK_FALSE(restaurant.manager->benches[0]->isOpened());
}

TEST_CASE("some levels of a bench bring gems, and in a story event its tokens") {
  for (auto type : {EEventType::Default, EEventType::StoryMode}) {
    CAPTURE(type);
    TestRestaurant restaurant(1, kNoGuests);
    auto& balances = PlayerHelper::Get();
    balances.Init();
    PlayerUserStorage::Get().GetData().eventLevel = 1;
    PlayEvent(type);
    restaurant.Rules().hardLvlUps = {2};
    restaurant.Build(0, 3);
    bool isStory = type == EEventType::StoryMode;
    CHECK((balances.MyHardProperty().Get() > 0) != isStory);
    CHECK((balances.EventTokensProperty().Get() > 0) == isStory);
  }
}

TEST_CASE("a kill in the middle of a purchase costs nothing") {
  TestRestaurant restaurant(1, kNoGuests);
  LevelHelper::Get().AddMoney(1000);
  auto before = restaurant.home.folder, killed = before;
  killed += "-killed";
  Subscriber listener;
  LevelHelper::Get().OnCurrencyChanged.Subscribe(&listener, [&](const Currency&) {
    std::filesystem::copy(before, killed, std::filesystem::copy_options::recursive);
  });
  restaurant.manager->benches[0]->Install();
  restaurant.home.folder = killed;
  restaurant.KillAndRestart();
  std::filesystem::remove_all(before);
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get() == 1000);
  CHECK_FALSE(restaurant.manager->benches[0]->isOpened());
}

TEST_CASE("new cooking places come in crates; a tap on one opens all that wait") {
  TestRestaurant restaurant(1, kNoGuests);
  auto& bench = *restaurant.manager->benches[0];
  int opened = 0;
  Subscriber listener;
  LevelNews::Get().benchBoxOpened.Subscribe(&listener, [&](Bench&) { ++opened; });
  LevelHelper::Get().AddMoney(1e30);
  bench.Install();
  while (bench.Lvl() < 10) bench.Upgrade();
  CHECK(bench.HaveBoxes());
  CHECK(bench.countOfOpenedTables() == 0);
  CHECK_FALSE(bench.GetFreeTable());
  restaurant.Wait(1);
  CHECK_FALSE(WasHeard(AudioClips::BUTTON_CLICK));
  restaurant.Wait(61, 1);
  bench.GetSpawnBox()->Click();
  CHECK(WasHeard(AudioClips::BUTTON_CLICK));
  bench.GetSpawnBox()->Click();
  restaurant.Wait(1);
  CHECK(bench.countOfOpenedTables() == 2);
  CHECK_FALSE(bench.HaveBoxes());
  CHECK(opened == 2);

  auto *first = bench.GetFreeTable(), *second = bench.GetFreeTable();
  CHECK(first != second);
  CHECK_FALSE(bench.GetFreeTable());
  second->Free();
  CHECK(bench.GetFreeTable() == second);
}

TEST_CASE("a crate that lands while another one opens doesn't stay in the stove") {
  TestRestaurant restaurant(1, kNoGuests);
  auto& bench = *restaurant.manager->benches[0];
  int touched = 0;
  Subscriber listener;
  LevelNews::Get().benchBoxTouched.Subscribe(&listener, [&](Bench&, int) { ++touched; });
  LevelHelper::Get().AddMoney(1e30);
  bench.Install();
  restaurant.Wait(1);
  bench.GetSpawnBox()->Click();
  while (bench.Lvl() < 10) bench.Upgrade();
  restaurant.Wait(3);
  CHECK(bench.countOfOpenedTables() == 2);
  CHECK(touched == 2);
  CHECK_FALSE(Scene::Get().Root().FindObject("box"));

  while (bench.Lvl() < 17) bench.Upgrade();
  bench.OnBoxClick();  // nobody has tapped it
  restaurant.Wait(0.1);
  CHECK_FALSE(Scene::Get().Root().FindObject("box"));
}

TEST_CASE("only the cowboy's crate sounds like him") {
  for (auto [level, isHis] : {std::pair{1, false}, {4, true}}) {
    TestRestaurant restaurant(level, kNoGuests);
    restaurant.manager->SpawnWorker(WorkerSpawnerType::cook, false);
    restaurant.Wait(1);
    CHECK(WasHeard(AudioClips::BILL_BOX_APPEAR) == isHis);
    AllOf<SpawnedBox>().front()->Click();
    CHECK(WasHeard(AudioClips::BILL_BOX_OPEN) == isHis);
  }
}

TEST_CASE("a machine cools down empty, works, and has the next dish ready") {
  struct Row {
    double cooks, works;
    std::vector<std::pair<double, std::string_view>> clips;  // at that second
  };
  for (auto& [cooks, works, clips] :
       {Row{10, 2, {{0.1, "cold"}, {7.9, "cold"}, {8.1, "rise"}, {9.9, "rise"}}},
        Row{1, 2, {{0.1, "rise"}, {0.9, "rise"}}}, Row{3, 0, {{0.1, "rise"}, {2.9, "rise"}}}}) {
    CAPTURE(cooks);
    TestRestaurant restaurant(11, kNoGuests);
    Give<BenchStorage>(
        fmt::format(R"([{{"id":114,"isAutoBench":true,"baseTTW":{},"animationTime":{}}}])", cooks, works));
    restaurant.Build(3, 1);
    auto& place = *restaurant.manager->benches[3]->GetFreeTable();
    auto& machine = Animator::Of(*place.myView->Shown());
    restaurant.Wait(0.1);
    CHECK(machine.ClipName() == "ready");
    place.BeginNext();
    place.Free();
    double now = 0;
    for (auto& [second, clip] : clips) {
      restaurant.Wait(second - std::exchange(now, second), 0.01);
      CAPTURE(second);
      CHECK(machine.ClipName() == clip);
      CHECK_FALSE(place.IsFree());
    }
    if (works > 0) CHECK(machine.Progress() > 0.85f);  // it keeps time with the dish
    restaurant.Wait(0.2);
    CHECK(machine.ClipName() == "ready");
    CHECK(place.IsFree());
  }
}

TEST_CASE("upgrades of the level speed up, pay more and are bought once") {
  TestRestaurant restaurant(1, kNoGuests);
  auto& upgrades = UpgradeManager::Get();
  Give<UpgradeStorage>(R"([
      {"id":1,"upgradeType":3,"index":11,"value":1.5,"price":40},{"id":2,"upgradeType":3,"index":11,"value":2,"price":30},
      {"id":3,"upgradeType":7,"value":1.2,"price":20},{"id":4,"upgradeType":5,"value":1.25,"price":10},
      {"id":5,"upgradeType":4,"index":11,"value":3,"price":50},{"id":6,"upgradeType":9,"value":2,"price":60}])");
  upgrades.Init(*LevelHelper::Get().GetCurrentLevel());
  CHECK(upgrades.GetNotOpenedUpgrades()[0]->id == 4);
  CHECK_FALSE(upgrades.CanUpgradeSomething());
  LevelHelper::Get().AddMoney(20);
  CHECK(upgrades.CanUpgradeSomething());
  CHECK(upgrades.CanUpgradeMany(2));
  CHECK_FALSE(upgrades.CanUpgradeMany(3));
  for (int id : {1, 2, 3, 4, 5, 6}) upgrades.Upgrade(*UpgradeStorage::Get().GetObjectByID(id));
  auto Check = [&] {
    CHECK(upgrades.GetTTWPowerOfBench(11, true) == doctest::Approx(3.6));
    CHECK(upgrades.GetTTWPowerOfBench(11, false) == doctest::Approx(3));
    CHECK(upgrades.GetTTWPowerOfBench(12, true) == doctest::Approx(1.2));
    CHECK(upgrades.GetRevenuePowerOfBench(11) == 6);
    CHECK(upgrades.GetRevenuePowerOfBench(12) == 2);
    CHECK(upgrades.GetSpeedPower() == 1.25);
    CHECK(upgrades.GetCountOfOpennedUpgrades() == 6);
    CHECK(upgrades.HasUpgrade(3));
  };
  Check();
  upgrades.Init(*LevelHelper::Get().GetCurrentLevel());
  Check();
}

TEST_CASE("the cheapest upgrades are for money, some more for advertisements, the rest for gems") {
  TestRestaurant restaurant(1, kNoGuests);
  auto level = *LevelHelper::Get().GetCurrentLevel();
  level.onlySoftUpgradePercent = 30;
  level.adUpgradePercent = 25;
  auto& upgrades = UpgradeManager::Get();
  upgrades.Init(level);
  std::string kinds;
  for (auto* upgrade : upgrades.GetNotOpenedUpgrades())
    kinds += std::to_string(int(upgrades.GetUpgradeBuyType(*upgrade)));
  CHECK(kinds == "0001112222");
}
