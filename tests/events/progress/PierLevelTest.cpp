#include <set>

#include <doctest/doctest.h>

#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/level/BenchTableProgressEvent.h"
#include "events/progress/level/ProgressEventManager.h"
#include "events/progress/level/ProgressEventWorker.h"
#include "game/PlayEvent.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventInvestorController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/restaurants/UpgradeStorage.h"
#include "level/AutoPlayController.h"
#include "level/SpawnedBox.h"
#include "level/TestRestaurant.h"
#include "level/benches/UpgradeManager.h"
#include "level/moving/Transports.h"
#include "level/people/Customer.h"

namespace Managers = MainProgressEventManagerController;

namespace {

// The treasure pier, with as many stations as the test wants, built for money that doesn't matter.
struct Pier : TestRestaurant {
  explicit Pier(int stations, bool hasGuests = true) : TestRestaurant(1, false) {
    Enter();
    for (int i = 0; i < stations; ++i) Build(i, 1);
    if (hasGuests) PlayerUserStorage::Get().AcceptLicense();
  }
  void Enter(const std::function<void(LevelPlan&)>& change = {}) {
    Level::Get()->Owner().Destroy();
    Loop::Frame(0.01);
    PlayerUserStorage::Get().GetData().eventLevel = 103;
    PlayerUserStorage::Get().UpdateItem(PlayerUserStorage::Get().GetData());
    PlayEvent(EEventType::Progress);
    LevelHelper::Get().Init();
    auto path = LevelHelper::Get().GetCurrentLevel()->path;
    auto plan = std::make_shared<LevelPlan>(*Content::Get().Load<LevelPlan>(path));
    if (change) change(*plan);
    auto& level = Level::Build(plan);
    level.Init();
    manager = &level.GetManager();
  }

  BenchProgressEvent& Station(int index) const {
    return dynamic_cast<BenchProgressEvent&>(*manager->benches[size_t(index)]);
  }
  double Money() const { return LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0); }
  static double Progress() { return ProgressEventUserStorage::Get().GetData().StageProgress(); }
  // The stations whose goods a guest waits for.
  std::vector<int> Ordered() const {
    std::vector<int> stations;
    for (auto* guest : AllOf<Customer>()) {
      if (guest->myOrder) stations.push_back(guest->myOrder->bench->MyIndex());
    }
    std::ranges::sort(stations);
    return stations;
  }
};

}  // namespace

TEST_CASE("a station produces once for each tap, and goes on alone when its manager runs it") {
  Pier pier(1, false);
  auto& table = pier.Station(0).Table();
  pier.Wait(10);
  CHECK(table.HasProductionToReceive());
  CHECK(table.Goods().count == 0);
  for (int taps = 1; taps <= 2; ++taps) {
    table.ClickStartCycle();
    pier.Wait(10);
    CHECK(table.Goods().count == taps);
    CHECK(table.Goods().price == taps * pier.Station(0).Revenue());
  }
  Managers::SetManagerLevel(pier.Station(0).ManagerId(), 2);
  CHECK(Managers::TryAutomate(pier.Station(0).ManagerId()));
  CHECK(pier.manager->GetTotalSumPerSecond(EBenchRevenueConditionType::Auto) > 0);
  pier.Wait(10);
  CHECK(table.Goods().count >= 5);
}

TEST_CASE("all that lies at a station goes to one guest, who throws it into the treasure") {
  Pier pier(1, false);
  auto& table = pier.Station(0).Table();
  double worth = 0;
  for (int i = 0; i < 3; ++i) {
    pier.Wait(4);
    worth += pier.Station(0).Revenue();
    table.ClickStartCycle();
    pier.Wait(0.1);
    pier.Build(0, i + 2);
  }
  CHECK(table.Goods().count == 3);
  double money = pier.Money();
  PlayerUserStorage::Get().AcceptLicense();
  pier.Wait(30);
  CHECK(table.Goods().count == 0);
  CHECK(Pier::Progress() == worth);
  CHECK(pier.Money() == money);  // it was paid when it was collected
}

TEST_CASE("goods that were paid reach the treasure, wherever the game is killed on their way") {
  constexpr int kStacks = 2;
  for (double seconds : {0., 4., 8., 12., 16.}) {
    CAPTURE(seconds);
    Pier pier(1, false);
    double worth = kStacks * pier.Station(0).Revenue();
    for (int i = 0; i < kStacks; ++i) {
      pier.Wait(4);
      pier.Station(0).Table().ClickStartCycle();
      pier.Wait(0.1);
    }
    PlayerUserStorage::Get().AcceptLicense();
    pier.Wait(seconds);
    pier.KillAndRestart();
    pier.Enter();
    pier.Wait(30);
    CHECK(Pier::Progress() == worth);
  }
}

TEST_CASE("a cook who rides back to his station gets off at its end, though there is work already") {
  const Spot atGuests{-2.4f, 2}, atStation{-2.4f, -3};
  Pier pier(0, false);
  pier.Enter([&](LevelPlan& plan) {
    plan.tracks = {{"there", {atGuests, atStation}}, {"back", {atStation, atGuests}}};
    plan.benches[0].rides = {.there = {"there"}, .back = {"back"}};
  });
  pier.Build(0, 1);
  PlayerUserStorage::Get().AcceptLicense();
  auto isRiding = [] {
    auto& carts = Transports::Get()->Owner().Children();
    return std::ranges::any_of(carts, [](auto* cart) { return cart->IsActive(); });
  };
  std::string ends;
  for (int frames = 0, rides = 0; frames < 4000 && rides < 8; ++frames) {
    auto& cook = *pier.Station(0).myWorker;
    bool wasRiding = isRiding();
    bool isOffToRest = wasRiding && pier.manager->IsFree(cook);
    if (rides == 0 || isOffToRest) pier.Station(0).Table().ClickStartCycle();
    pier.Wait(0.05);
    if (!wasRiding || isRiding()) continue;
    ++rides;
    auto isAt = [&](const Spot& spot) {
      return (cook.Owner().Position() - LevelScene::ToWorld(spot)).Length() < 0.3f;
    };
    ends += isAt(atGuests) ? "guests " : isAt(atStation) ? "station " : "between ";
  }
  CHECK(ends == "guests station guests station guests station guests station ");
  CHECK(Pier::Progress() >= 4 * pier.Station(0).Revenue());
}

TEST_CASE("a station has one order at a time, and who finds none waits until it is free") {
  Pier pier(1);
  pier.Wait(20);
  CHECK(AllOf<Customer>().size() == 2);
  CHECK(pier.Ordered() == std::vector{0});
  double worth = pier.Station(0).Revenue();
  for (int served = 1; served <= 2; ++served) {
    pier.Station(0).Table().ClickStartCycle();
    pier.Wait(40);
    CHECK(Pier::Progress() == served * worth);
    CHECK(pier.Ordered() == std::vector{0});
  }
}

TEST_CASE("a tap on a station's crate leaves the others closed, though a guest waits for what they hold") {
  Pier pier(1);
  LevelHelper::Get().AddMoney(1e30);
  for (int station : {1, 2}) pier.Station(station).Install();
  pier.Wait(20);
  CHECK(pier.Ordered() == std::vector{0, 1});
  pier.Station(2).GetSpawnBox()->Click();
  pier.Wait(3);
  CHECK_FALSE(pier.Station(2).HaveBoxes());
  CHECK(pier.Station(1).HaveBoxes());
}

TEST_CASE("whoever lets the pier play by itself has the first station once guests bring the money") {
  Pier pier(0);
  AutoPlayController::Get().StartAutoPlay();
  pier.Wait(20);
  CHECK(pier.Station(0).isOpened());
  auto ordered = pier.Ordered();
  CHECK(ordered.size() == std::set(ordered.begin(), ordered.end()).size());
}

TEST_CASE("each further station brings a table and a cook, who takes it") {
  Pier pier(1);
  auto isBought = [](UpgradeType type) {
    auto& all = UpgradeStorage::Get().All();
    return std::ranges::count_if(all, [&](auto& upgrade) {
      return upgrade.upgradeType == type && UpgradeManager::Get().HasUpgrade(upgrade.id);
    });
  };
  CHECK(isBought(UpgradeType::AddCook) == 0);
  CHECK(pier.Station(0).myWorker);
  for (int further = 1; further <= 3; ++further) {
    pier.Build(further, 1);
    CHECK(isBought(UpgradeType::AddTable) == further);
    CHECK(isBought(UpgradeType::AddCook) == further);
    CHECK(UpgradeManager::Get().GetCountOfOpennedUpgrades() == 2 * further);
  }
  pier.KillAndRestart();
  pier.Enter();
  CHECK(UpgradeManager::Get().GetCountOfOpennedUpgrades() == 6);
  for (int i = 0; i < 4; ++i) CHECK(pier.Station(i).myWorker);
}

TEST_CASE("the investor comes when the second station has grown") {
  Pier pier(2, false);
  auto hasCome = [&] {
    pier.Wait(0.1);
    return ProgressEventInvestorController::GetRecord().Level() > 0;
  };
  pier.Build(0, 10);
  pier.Build(1, 9);
  CHECK_FALSE(hasCome());
  pier.Build(1, 10);
  CHECK(hasCome());
}

TEST_CASE("who came further in another version of the game plays on at the end of what this one has") {
  Pier pier(1);
  for (auto& manager : ProgressEventManagerStorage::Get().All()) {
    ProgressEventManagerUserStorage::Get().GetById(manager.id)->SetLevel(99);
  }
  ProgressEventInvestorController::GetRecord().SetLevel(99);
  ProgressEventUserStorage::Get().GetData().SetStage(99);
  pier.Enter();
  pier.Wait(5);
  CHECK(ProgressEventStageController::IsComplete());
  CHECK(MainProgressEventManagerController::GetManagerLevel(1) == 6);
}

TEST_CASE("a star's factor takes the place of the last one's") {
  Pier pier(1, false);
  pier.Rules().x2LvlUps = {10, 25};
  BenchStorage::Get().RowToChange(pier.Station(0).Id())->x2Overrides = {2, 4};
  double base = pier.Station(0).Data().baseRevenue;
  for (auto [level, factor] : {std::pair{9, 1}, {10, 2}, {24, 2}, {25, 4}, {30, 4}}) {
    CAPTURE(level);
    pier.Build(0, level - 1);
    double promised = pier.Station(0).NextDishRevenue();
    pier.Build(0, level);
    CHECK(pier.Station(0).Revenue() == factor * base * level);
    CHECK(pier.Station(0).Revenue() == promised);
  }
}
