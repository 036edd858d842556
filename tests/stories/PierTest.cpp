#include <doctest/doctest.h>
#include <fmt/format.h>

#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/level/BenchTableProgressEvent.h"
#include "events/progress/level/ProgressEventManager.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "level/LevelController.h"
#include "level/SpawnedBox.h"
#include "level/benches/UpgradeManager.h"
#include "stories/Player.h"
#include "ui/WindowController.h"
#include "ui/loader/LoaderWindow.h"
#include "ui/messages/StepsInfoWindow.h"

namespace Managers = MainProgressEventManagerController;

namespace {

Currency Money() { return LevelHelper::Get().MyCurrencyProperty().Get(); }

// Somebody who opens the game when the pier's event has just begun, and plays it as scripts/tables/
// simulate_event.py does: collects, and buys one thing a second.
struct Visitor : Player {
  Visitor() {
    constexpr double kPierOpens = 1798790400;  // by the calendar
    Time::DriveByHand(kPierOpens + 60);
    KillAndRestart();
  }

  void Enter() {
    EventScheduleController::Get().LeftTimeToEnd();
    LevelController::Get().SwitchEventState(false);
    REQUIRE(WaitFor([] { return ProgressEventManager::Get() && !LoaderWindow::Get(); }, 1 / 30.));
    Wait(0.5);
  }
  void CloseWindows() {
    for (auto& windows = WindowController::Get(); windows.AnyWindowIsOpened(); Wait(1))
      windows.HideAllOpenedWindows();
  }

  static BenchTableProgressEvent& Table(Bench& bench) {
    return dynamic_cast<BenchProgressEvent&>(bench).Table();
  }
  static int Stage() { return ProgressEventUserStorage::Get().GetData().Stage(); }

  // What must outlive the game.
  static std::string Possessions() {
    auto& track = ProgressEventUserStorage::Get().GetData();
    auto all = fmt::format("stage {} with {}, {} tokens; ", track.Stage(), track.StageProgress(),
                           PlayerHelper::Get().EventTokensProperty().Get().count);
    for (auto& bench : Manager::Get()->benches)
      all += fmt::format("{} earns {}, ", bench->Lvl(), bench->Revenue());
    for (auto& manager : ProgressEventManagerStorage::Get().All()) {
      auto& record = *ProgressEventManagerUserStorage::Get().GetById(manager.id);
      all +=
          fmt::format("{} with {}{}, ", record.Level(), record.CardCount(), record.IsAutomated() ? "a" : "");
    }
    return all + fmt::format("{} cooks", Manager::Get()->AllWorkers().size());
  }

  double Minutes() const { return seconds / 60.; }

  void PlayOneSecond() {
    constexpr int kTaps = 2;
    int taps = kTaps;
    std::vector<SpawnedBox*> crates;
    Manager::Get()->Owner().CollectBelow(crates);
    for (auto* crate : crates) crate->Click();
    for (auto& bench : Manager::Get()->benches) {
      if (taps > 0 && Table(*bench).HasProductionToReceive()) {
        Table(*bench).ClickStartCycle();
        --taps;
      }
    }
    for (auto& manager : ProgressEventManagerStorage::Get().All()) {
      if (!Managers::IsAutomationOffered(manager.id)) Managers::TryUpgrade(manager.id);
    }
    BuyOneThing();
    Wait(1, 0.1);
    ++seconds;
  }

  // What is worth most beside its price; for that he saves.
  static void BuyOneThing() {
    struct Offer {
      double price, weight;
      std::function<void()> buy;
    };
    std::vector<Offer> offers;
    for (auto& bench : Manager::Get()->benches) {
      if (!bench->isOpened()) {
        offers.push_back({bench->InstallPrice(), bench->InstallPrice() / 2, [&] { bench->Install(); }});
      } else if (bench->Lvl() < LevelHelper::Get().GetMaxBenchLevel()) {
        double price = bench->GetUpgradePriceWithBonuses();
        offers.push_back({price, price, [&] { bench->Upgrade(); }});
      }
    }
    for (auto* upgrade : UpgradeManager::Get().GetNotOpenedUpgrades()) {
      offers.push_back({upgrade->price, upgrade->price / 2, [upgrade] {
                          LevelHelper::Get().SpendMoney(upgrade->price);
                          UpgradeManager::Get().Upgrade(*upgrade);
                        }});
    }
    for (auto& manager : ProgressEventManagerStorage::Get().All()) {
      if (Managers::IsAutomationOffered(manager.id))
        offers.push_back(
            {manager.automationCost, manager.automationCost / 4, [&] { Managers::TryAutomate(manager.id); }});
    }
    if (offers.empty()) return;
    auto& best = *std::ranges::min_element(offers, {}, &Offer::weight);
    if (LevelHelper::Get().CanPay(best.price)) best.buy();
  }

 private:
  int seconds = 0;
};

}  // namespace

TEST_CASE("the pier's stages come when they should, though the game is killed on the way") {
  Visitor player;
  player.Enter();
  player.Look("pier-first");
  player.CloseWindows();
  REQUIRE(WaitFor([] { return FourStepInfoWindow::Get(); }, 1 / 30.));
  player.CloseWindows();

  const std::vector<double> minutes{3, 12, 29, 46};  // as simulate_event.py tells
  for (size_t i = 0; i < minutes.size(); ++i) {
    int stage = int(i) + 1;
    CAPTURE(stage);
    while (Visitor::Stage() <= stage && player.Minutes() < 2 * minutes[i]) player.PlayOneSecond();
    CHECK(player.Minutes() == doctest::Approx(minutes[i]).epsilon(0.25));
    player.Wait(12);
    player.Look("pier-stage-" + std::to_string(stage));
    auto before = Visitor::Possessions();
    auto money = Money();
    player.KillAndRestart();
    player.Enter();
    CHECK(Visitor::Possessions() == before);
    CHECK(Money() >= money);  // stations that run by themselves have gone on
  }
}
