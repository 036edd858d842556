// What the friendly hand shows about events, from their button to the second stage of the pier.
#include <doctest/doctest.h>

#include "engine/ui/ScreenRoot.h"
#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/base/TableTexts.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "hud/HUD.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"
#include "quests/QuestWindow.h"
#include "stories/Newcomer.h"
#include "tutorial/Tutorial2dArrow.h"
#include "tutorial/TutorialController.h"
#include "ui/WindowController.h"
#include "ui/loader/LoaderWindow.h"

namespace Managers = MainProgressEventManagerController;

namespace {

constexpr const char *kPier = "2027-01-01 09:00:00", *kNightMarket = "2027-01-08 09:00:00",
                     *kCakeDays = "2027-01-15 09:00:00";

const std::vector<Lesson> kOnEvents{Lesson::OpenEvent,
                                    Lesson::DefaultEvent,
                                    Lesson::StoryModEvent,
                                    Lesson::ProgressEventStart,
                                    Lesson::ProgressEventFirstStation,
                                    Lesson::ProgressEventCompleteQuest,
                                    Lesson::ProgressEventUpgradeManager,
                                    Lesson::ProgressEventAutomateManager,
                                    Lesson::ProgressEventSecondStation,
                                    Lesson::ProgressEventSecondStage};

// Has come to the fifth restaurant, and knows all but these.
struct EventPupil : Newcomer {
  explicit EventPupil(const char* date, const std::vector<Lesson>& lessons = kOnEvents)
      : Newcomer(Utility::UnixTimeFromText(date)) {
    auto& record = PlayerUserStorage::Get();
    record.GetData().level = 5;
    record.GetData().cityID = CityStorage::Get().GetCityByLevel(5);
    record.GetData().cityPassed = {1};
    record.UpdateItem(record.GetData());
    TutorialController::Get()->SkipTutorial(lessons);
    KillAndRestart();
    CloseWindows();
  }

  void Enter() {
    EventScheduleController::Get().LeftTimeToEnd();
    LevelController::Get().SwitchEventState(false);
    WaitForLevel(true);
    CloseWindows();
  }
  void Leave() {
    LevelController::Get().SwitchEventState(true);
    WaitForLevel(false);
  }
  void ComeBack() override {
    CloseWindows();
    if (isInEvent) Enter();
  }
  void CloseWindows() {
    for (Wait(2); WindowController::Get().AnyWindowIsOpened(); Wait(1.5))
      WindowController::Get().HideAllOpenedWindows();
  }

  static Bench& FirstBench() { return *Manager::Get()->benches.front(); }
  static void BringTo(int level) {
    LevelHelper::Get().AddMoney(1e4);
    while (FirstBench().Lvl() < level) FirstBench().Upgrade();
  }

 private:
  void WaitForLevel(bool ofEvent) {
    auto isThere = [=] { return LevelIsInEventState::IsInEvent() == ofEvent && !LoaderWindow::Get(); };
    REQUIRE(WaitFor(isThere, 1 / 30.));
    isInEvent = ofEvent;
  }
  bool isInEvent = false;
};

// In the middle of a frame, as guests do.
Task<> Deliver(double goods) {
  co_await Seconds(1);
  ProgressEventStageController::AddProgress(goods);
}

bool IsButtonOpen() {
  return LockedButtonController::Get().IsButtonsUnlocked(TutorialUnlockButtonType::EventButton);
}

}  // namespace

TEST_CASE("once the fifth restaurant has a kitchen, the hand points at the events' button") {
  EventPupil player(kPier);
  CHECK_FALSE(IsButtonOpen());
  LevelHelper::Get().AddMoney(1e4);
  EventPupil::FirstBench().Install();
  EventPupil::FirstBench().GetSpawnBox()->Click();
  CHECK(player.Learns(Lesson::OpenEvent));
  CHECK(IsButtonOpen());
  CHECK(player.Sees("acceptButton"));
}

TEST_CASE("whoever has come further finds the events' button open") {
  EventPupil player(kPier);
  LevelController::Get().LoadLevelByIndex(6);
  player.Wait(3);
  CHECK(player.HasLearnt(Lesson::OpenEvent));
  CHECK(IsButtonOpen());
}

TEST_CASE("the night market's visitor is led to its first bench, and to its goals when he has reached one") {
  EventPupil player(kNightMarket);
  player.Enter();
  LevelHelper::Get().AddMoney(200);
  CHECK(player.Learns(Lesson::DefaultEvent));
  CHECK(EventPupil::FirstBench().isOpened());
  player.isKilled = false;
  EventPupil::BringTo(10);
  CHECK(player.FollowsUntil(QuestWindow::Get));
  CHECK_FALSE(player.HasLearnt(Lesson::StoryModEvent));
}

TEST_CASE("cake days dress the cook in what their first crate holds") {
  EventPupil player(kCakeDays);
  player.Enter();
  LevelHelper::Get().AddMoney(200);
  CHECK(player.Learns(Lesson::StoryModEvent));
  player.isKilled = false;
  auto isDressed = [] {
    auto worn = EquipmentUserStorage::Get().GetEquippedSlots();
    return !worn.empty() && worn.front()->lvl == 2;
  };
  CHECK(player.FollowsUntil(isDressed));
  player.CloseWindows();
  EventPupil::BringTo(10);
  CHECK(player.FollowsUntil(QuestWindow::Get));
}

TEST_CASE("the pier's visitor is led to its stages, a station, a quest, a manager and the next station") {
  EventPupil player(kPier);
  player.Enter();
  CHECK(player.Learns(Lesson::ProgressEventStart));
  CHECK(player.Learns(Lesson::ProgressEventFirstStation));
  CHECK(EventPupil::FirstBench().isOpened());
  EventPupil::BringTo(10);
  CHECK(player.Learns(Lesson::ProgressEventCompleteQuest));
  player.CloseWindows();
  Managers::AddCards(1, 3, "test");
  PlayerHelper::Get().AddMoney(CurrencyType::EventToken, 5, "test");
  CHECK(player.Learns(Lesson::ProgressEventUpgradeManager));
  CHECK(Managers::GetManagerLevel(1) == 2);
  CHECK(player.Learns(Lesson::ProgressEventAutomateManager));
  CHECK(Managers::IsLocalManagerAutomated(1));
  CHECK(player.Learns(Lesson::ProgressEventSecondStation));
  CHECK(Manager::Get()->benches[1]->isOpened());
  CHECK_FALSE(player.HasLearnt(Lesson::ProgressEventSecondStage));
  ProgressEventStageController::AddProgress(ProgressEventStorage::Get().GetPlayed().stages[0].maxProgress);
  CHECK(player.Learns(Lesson::ProgressEventSecondStage));
  player.Wait(3);
  player.Look("second-stage");
}

TEST_CASE(
    "whoever is at one manager and gives him the tokens isn't kept at another one who needs them, too") {
  EventPupil player(kPier);
  TutorialController::Get()->SkipTutorial({Lesson::ProgressEventUpgradeManager});
  player.KillAndRestart();
  player.Enter();
  for (int manager : {1, 2}) {
    Managers::SetManagerLevel(manager, 1);
    Managers::AddCards(manager, 3, "test");
  }
  ProgressEventManagerWindow::ShowAsync(2, false, WindowPriority::FromClick).Forget();
  player.Wait(1);
  PlayerHelper::Get().AddMoney(CurrencyType::EventToken, 5, "test");
  player.Wait(1);
  REQUIRE(player.Tap("upgradePanel.upgradeButton"));
  CHECK(Managers::GetManagerLevel(2) == 2);
  ProgressEventManagerWindow::Get()->Hide();
  player.isKilled = false;
  CHECK(player.Learns(Lesson::ProgressEventUpgradeManager));
  CHECK(Managers::GetManagerLevel(1) == 1);
}

TEST_CASE("whoever waits at a station's bubble until he can pay it isn't sent away to be led there") {
  EventPupil player(kPier);
  TutorialController::Get()->SkipTutorial({Lesson::ProgressEventSecondStation});
  player.KillAndRestart();
  player.Enter();
  auto& station = *Manager::Get()->benches[1];
  auto& bubbles = *BubbleLayerController::Get();
  bubbles.SetUpgradeBubbleBench(station);
  player.Wait(1);
  LevelHelper::Get().AddMoney(station.InstallPrice());
  player.Wait(2);
  CHECK(bubbles.OpenBench() == &station);
}

TEST_CASE("while the pier's chest turns, no hand points at its hidden button") {
  EventPupil player(kPier);
  player.Enter();
  auto delivery = Deliver(ProgressEventStorage::Get().GetPlayed().stages[0].maxProgress);
  TutorialController::Get()->SkipTutorial({Lesson::ProgressEventSecondStage});
  auto isHudThere = [] { return HUD::Get()->CanvasGroupAlpha() > 0; };
  auto isHandThere = [] {
    auto* hand = ScreenRoot::Get().FindBelow<Tutorial2dArrow>();
    return hand && hand->canvasGroup->alpha > 0;
  };
  REQUIRE(WaitFor([&] { return !isHudThere(); }, 1 / 30.));
  player.Wait(1);
  CHECK_FALSE(isHandThere());
  REQUIRE(WaitFor(isHudThere, 1 / 30.));
  player.Wait(0.5);
  CHECK(isHandThere());
}

TEST_CASE("whoever looks at the pier's stages for long is shown the way out") {
  EventPupil player(kPier);
  player.Enter();
  auto isHandThere = [] { return ScreenRoot::Get().FindBelow<Tutorial2dArrow>() != nullptr; };
  REQUIRE(player.Tap("stageButton"));
  player.Wait(9);
  CHECK_FALSE(isHandThere());
  player.Wait(2);
  CHECK(isHandThere());
  CHECK_FALSE(player.HasLearnt(Lesson::ProgressEventStart));
  REQUIRE(player.Tap("closeButton"));
  player.Wait(1);
  CHECK(player.HasLearnt(Lesson::ProgressEventStart));
  CHECK_FALSE(isHandThere());
}

TEST_CASE("the staff's first uniform, which events don't have, waits until the player is home") {
  EventPupil player(kNightMarket, {Lesson::BattlePass});
  player.Enter();
  LevelHelper::Get().AddMoney(1e9);
  player.FirstBench().Install();
  CHECK_FALSE(player.FollowsUntil([] { return TutorialHole::Get().IsTutorialHoleCut(); }, 20));
  player.Leave();
  player.FirstBench().Install();
  CHECK(player.Learns(Lesson::BattlePass));
}

TEST_CASE("whoever leaves an event in the middle of a lesson has learnt it, and nothing stays dark") {
  using enum Lesson;
  for (auto& [date, lesson, next] : {std::tuple{kNightMarket, DefaultEvent, StoryModEvent},
                                     {kPier, ProgressEventStart, ProgressEventFirstStation}}) {
    CAPTURE(NameOf(lesson));
    EventPupil player(date);
    player.Enter();
    LevelHelper::Get().AddMoney(200);
    player.Wait(3);
    CHECK(TutorialHole::Get().IsTutorialHoleCut());
    CHECK_FALSE(player.HasLearnt(lesson));
    player.Leave();
    CHECK_FALSE(TutorialHole::Get().IsTutorialHoleCut());
    CHECK(player.HasLearnt(lesson));
    CHECK_FALSE(player.HasLearnt(next));
  }
}
