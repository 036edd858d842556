// An attentive player goes from the first restaurant to the last. What each takes must be near to what
// scripts/tables/simulate.py says, by which the tables are balanced.
#include <array>
#include <cstdio>

#include <doctest/doctest.h>

#include "engine/objects/Scene.h"
#include "equipment/chests/ThreeChestWindow.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/rewards/ChestOpening.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"
#include "stories/Player.h"
#include "ui/loader/LoaderWindow.h"

namespace {

double SimulatedMinutes(int level) {
  auto command = "python3 scripts/tables/simulate.py --plain busy " + std::to_string(level);
  auto* output = popen(command.c_str(), "r");
  REQUIRE(output);
  double minutes = 0;
  std::array<char, 4096> line;
  while (std::fgets(line.data(), int(line.size()), output))
    std::sscanf(line.data(), "| %*d | busy | %lf", &minutes);
  pclose(output);
  return minutes;
}

// New things are worth waiting for a little: they count as half their price.
void BuyTheBest() {
  auto& money = LevelHelper::Get();
  Bench* bench = nullptr;
  const UpgradeData* upgrade = nullptr;
  double price = 0, least = 1e300;
  for (auto& each : Manager::Get()->benches) {
    if (each->Lvl() >= money.GetMaxBenchLevel()) continue;
    double cost = each->isOpened() ? each->GetUpgradePriceWithBonuses() : each->InstallPrice();
    double worth = each->isOpened() ? cost : cost / 2;
    if (worth < least) least = worth, price = cost, bench = &*each;
  }
  for (auto* each : UpgradeManager::Get().GetNotOpenedUpgrades()) {
    if (each->price / 2 < least) least = each->price / 2, price = each->price, upgrade = each;
  }
  if (!money.CanPay(price)) return;
  if (upgrade) {
    money.SpendMoney(price);
    UpgradeManager::Get().Upgrade(*upgrade);
  } else if (bench) {
    bench->isOpened() ? bench->Upgrade() : bench->Install();
  }
}

void OpenCrates() {  // of dishes, tables and staff
  std::vector<SpawnedBox*> crates;
  Scene::Get().Root().CollectBelow(crates);
  for (auto* crate : crates) crate->Click();
}

void OpenChests() {
  for (auto& [id, count] : std::vector(PlayerUserStorage::Get().GetChestsInStock()))
    ChestHelper::OpenChests(id, count);
}

void CloseGift() {
  auto* gift = ThreeChestWindow::Get();
  if (!gift) return;
  if (auto* card = gift->Owner().FindBelow<ChestThreeChestWindowButton>(); !card->Clicked())
    card->Click(false);
  gift->TryHide();
}

double MinutesToComplete(Player& player) {
  int seconds = 0;
  for (; !LevelController::IsLevelComplete() && seconds < 20 * 3600; ++seconds) {
    BuyTheBest();
    OpenCrates();
    OpenChests();
    CloseGift();
    player.Wait(1, 0.1);
  }
  return seconds / 60.;
}

void GoOn(Player& player, int nextLevel) {
  int idle = 0;
  auto isThere = [&] {
    CloseGift();
    bool goesOn = false;
    for (auto* button : {"toNextButton", "_claimButton", "continueGo", "startButton"})
      goesOn |= player.Tap(button);
    idle = goesOn ? 0 : idle + 1;
    if (idle % 20 == 19 && !player.Tap("closeButton")) player.Tap("_levelText");  // an offer came between
    return PlayerUserStorage::Get().GetLevel() == nextLevel && !LoaderWindow::Get() &&
           !player.Sees("startButton");
  };
  int tries = 0;
  for (; !isThere() && tries < 300; ++tries) player.Wait(0.2);
  REQUIRE(tries < 300);
  player.Wait(5);
}

}  // namespace

// From here on, by playing.
static void PlayFrom(Player& player, int first, int last) {
  for (int level = first; level <= last; ++level) {
    CAPTURE(level);
    REQUIRE(PlayerUserStorage::Get().GetLevel() == level);
    double expected = SimulatedMinutes(level), minutes = MinutesToComplete(player);
    MESSAGE("restaurant " << level << ": " << minutes << " minutes, simulated " << expected);
    CHECK(minutes > expected * 0.75);
    CHECK(minutes < expected * 1.4);  // bad luck alone makes it a quarter more
    if (level < last) GoOn(player, level + 1);
  }
}

TEST_CASE("a player goes through the first city in the time for which it is made") {
  Player player;
  PlayFrom(player, 1, 3);
}

static void PlayCity(int city, std::vector<int> passed, int first, int last) {
  Player player;
  auto& record = PlayerUserStorage::Get();
  record.GetData().level = first;
  record.GetData().cityID = city;
  record.GetData().cityPassed = std::move(passed);
  record.UpdateItem(record.GetData());
  player.KillAndRestart();
  PlayFrom(player, first, last);
}

// These take minutes, so they are played when restaurants or tables have changed:
// tests --no-skip -tc="*second city*"
TEST_CASE("a player goes through the second city in the time for which it is made" * doctest::skip()) {
  PlayCity(2, {1}, 4, 6);
}
TEST_CASE("a player goes through the third city in the time for which it is made" * doctest::skip()) {
  PlayCity(4, {1, 2}, 7, 9);
}
TEST_CASE("a player goes through the fourth city in the time for which it is made" * doctest::skip()) {
  PlayCity(5, {1, 2, 4}, 10, 12);
}
