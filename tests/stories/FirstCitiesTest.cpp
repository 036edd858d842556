// Somebody who reads little goes from a fresh game through two cities, where every lesson finds him in turn.
#include <algorithm>

#include <doctest/doctest.h>

#include "engine/objects/Scene.h"
#include "game/level/LevelHelper.h"
#include "game/player/ActiveTutorial.h"
#include "game/player/PlayerUserStorage.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"
#include "stories/Newcomer.h"
#include "ui/loader/LoaderWindow.h"

namespace {

bool IsBusy() {
  return ActiveTutorial::Get().id != ActiveTutorial::kNone || TutorialHole::Get().IsTutorialHoleCut() ||
         WindowController::Get().AnyWindowIsOpenedOrLoading();
}

// Whoever is not being taught plays on; here he is rich.
void PlayOn() {
  constexpr int kAtOnce = 3;
  constexpr double kRich = 1e30;
  if (!LevelHelper::Get().CanPay(kRich)) return LevelHelper::Get().AddMoney(2 * kRich);
  for (int i = 0; i < kAtOnce; ++i) {
    auto& benches = Manager::Get()->benches;
    auto& lowest = *std::ranges::min_element(benches, {}, [](auto& bench) { return bench->Lvl(); });
    if (lowest->Lvl() >= LevelHelper::Get().GetMaxBenchLevel()) break;
    lowest->isOpened() ? lowest->Upgrade() : lowest->Install();
  }
  std::vector<SpawnedBox*> crates;
  Scene::Get().Root().CollectBelow(crates);
  for (auto* crate : crates) crate->Click();
}

bool GoesTo(Newcomer& player, int level) {
  auto isThere = [=] {
    return PlayerUserStorage::Get().GetLevel() == level && !LoaderWindow::Get() && !IsBusy();
  };
  if (!isThere() && !IsBusy()) player.Tap("_levelText");
  for (int i = 0; i < 40 && !isThere() && !TutorialHole::Get().IsTutorialHoleCut(); ++i) {
    for (auto* button : {"toNextButton", "_claimButton", "continueGo", "startButton"}) player.Tap(button);
    player.Wait(0.2);
  }
  return isThere();
}

}  // namespace

TEST_CASE("a newcomer who reads little is led through two cities") {
  Newcomer player;
  player.isKilled = false;
  for (int level = 1; level <= 6; ++level) {
    CAPTURE(level);
    REQUIRE(player.FollowsUntil(
        [] {
          if (!IsBusy() && Manager::Get()) PlayOn();
          return LevelController::IsLevelComplete();
        },
        1500));
    REQUIRE(player.FollowsUntil([&] { return GoesTo(player, level + 1); }));
  }
  using enum Lesson;
  for (auto lesson : {InstallBenchFirstLevel, UpgradeBenchFirstLevel, UnlockUpgrades, RoadToSecondLevel,
                      InstallBenchSecondLevel, TipsRelicTutorial, BannerRelicUpgrade, OpenChest, UnlockOther,
                      UnlockWheelOfFortune, UnlockDishOfTheDay, UnlockMarathon, QuestsOpen, FreeSkipTime,
                      ThreeDaysReward, MergeItems, EquipmentUpgradeChanged, GetFreeHard, BattlePass}) {
    CAPTURE(NameOf(lesson));
    CHECK(player.HasLearnt(lesson));
  }
}
