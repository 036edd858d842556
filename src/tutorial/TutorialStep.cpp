#include "tutorial/TutorialStep.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/base/Lists.h"
#include "engine/input/Touches.h"
#include "engine/tasks/Loop.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "hud/HUD.h"
#include "hud/bubbles/BenchUpgradeBubble.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "hud/buttons/Tray.h"
#include "level/ClickManager.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "tutorial/Tutorial2dArrow.h"
#include "tutorial/Tutorial3dArrow.h"
#include "tutorial/TutorialController.h"
#include "ui/loader/LoaderWindow.h"

using enum Lesson;

// As they are offered.
static constexpr Lesson kOrder[] = {
    InstallBenchFirstLevel,
    UpgradeBenchFirstLevel,
    UnlockUpgrades,
    RoadToSecondLevel,
    QuestsOpen,
    InstallBenchSecondLevel,
    FreeSkipTime,
    TipsRelicTutorial,
    OpenChest,
    EquipmentUpgradeChanged,
    ThreeDaysReward,
    BannerRelicUpgrade,
    UnlockDishOfTheDay,
    UnlockMarathon,
    UnlockOther,
    MergeItems,
    BattlePass,
    UnlockWheelOfFortune,
    GetFreeHard,
    OpenEvent,
    DefaultEvent,
    StoryModEvent,
    ProgressEventStart,
    ProgressEventFirstStation,
    ProgressEventCompleteQuest,
    ProgressEventUpgradeManager,
    ProgressEventAutomateManager,
    ProgressEventSecondStation,
    ProgressEventSecondStage,
};

static auto PlaceOf(const TutorialStep& step) {
  auto* place = std::ranges::find(kOrder, step.id());
  if (place == std::end(kOrder))
    throw std::logic_error(fmt::format("the lesson {} has no place in kOrder", NameOf(step.id())));
  return place;
}

static std::vector<TutorialStep::Maker>& Makers() {
  static std::vector<TutorialStep::Maker> makers;
  return makers;
}

bool TutorialStep::Register(Maker maker) {
  Makers().push_back(maker);
  return true;
}

std::vector<std::unique_ptr<TutorialStep>> TutorialStep::MakeAll() {
  std::vector<std::unique_ptr<TutorialStep>> steps;
  for (auto make : Makers()) steps.push_back(make());
  std::ranges::sort(steps, {}, [](auto& step) { return PlaceOf(*step); });
  return steps;
}

bool TutorialStep::AutoSkip() const {
  if (!Event()) return false;
  bool isThere = LevelIsInEventState::IsInEvent() && !LoaderWindow::Get();
  return !isThere || EventScheduleController::Get().CurrentEventType() != *Event();
}

void TutorialStep::OnFinishStep() {
  StatHelper::SendNewTableEvent(id(), false);
  TutorialUserDataStorage::Get().CompleteStep(id());
}

Ref<Element> TutorialStep::Unlock(TutorialUnlockButtonType type) {
  LockedButtonController::Get().OpenButtonWithAnimation(type);
  return ButtonOf(type);
}

Ref<Element> TutorialStep::ButtonOf(TutorialUnlockButtonType type) {
  auto& buttons = LockedButtonController::Get().GetButtons(type);
  if (buttons.empty()) return {};
  auto isInDock = [](auto* button) { return button->lockedState && button->Owner().IsActiveInTree(); };
  auto found = std::ranges::find_if(buttons, isInDock);
  return &ElementOf(*(found == buttons.end() ? buttons.front() : *found));
}

// A tap beside a button in a tray closes it, and one on a bench as the screen gets dark opens a bubble over
// it.
static void KeepInSight(Element& target) {
  auto* bubbles = BubbleLayerController::Get();
  if (bubbles && !target.FindAbove<BenchUpgradeBubble>()) bubbles->HideBenchUpgradeBubble();
  auto* tray = target.FindAbove<Tray>();
  bool isFree = !WindowController::Get().AnyWindowIsOpenedOrLoading();
  if (tray && !tray->IsOpen() && tray->Owner().IsActiveInTree() && isFree) tray->Click();
}

Routine<> TutorialStep::FocusOnRectTransform(Ref<Element> target, Condition waitUntil, Ref<Element> besides) {
  constexpr double kPatience = 2;  // many find it by themselves
  if (!target) throw OperationCancelled();
  auto screen = TutorialController::Get()->screenHole;
  screen->AddHole(*target);
  if (besides) screen->AddHole(*besides);
  AtEnd close([screen] {
    if (screen) screen->Clear();
  });
  auto isOver = [&] {
    if (waitUntil() || !target) return true;
    KeepInSight(*target);
    return false;
  };
  co_await NextFrame();  // a lesson that leads back and forth must not hang the game
  co_await Until([&, end = Time::Now() + kPatience] { return isOver() || Time::Now() >= end; });
  if (!isOver()) co_await PointUntil(target, isOver);
  if (!waitUntil()) throw OperationCancelled();
}

Routine<> TutorialStep::Lead(Condition isOver, std::function<Element*()> findNext) {
  while (!isOver()) {
    Ref<Element> next = findNext();
    co_await FocusOnRectTransform(next, [&] { return isOver() || findNext() != next.Get(); });
  }
}

Routine<> TutorialStep::PointUntil(Ref<Element> element, Condition isOver, float size) {
  if (!element) throw OperationCancelled();
  Ref<Tutorial2dArrow> hand = Tutorial2dArrow::TapOn(*element);
  AtEnd leave([hand] {
    if (hand) hand->Hide();
  });
  hand->Owner().SetScale({size, size, 1});
  co_await Until([&] { return isOver() || !element; });
}

Routine<> TutorialStep::Tell(Ref<Element> element, int text, bool isAbove) {
  constexpr double kReadingTime = 5;
  if (!element) co_return;
  auto screen = TutorialController::Get()->screenHole;
  screen->AddHole(*element);
  AtEnd close([screen] {
    if (screen) screen->Clear();
  });
  auto tip = Say(*element, text, isAbove);
  co_await Seconds(kReadingTime);
}

// Not under a finger that goes on tapping there: it would open the next bench.
static Routine<> CloseBubble() {
  constexpr double kPause = 1.5;  // some tap calmly
  Ref<BubbleLayerController> bubbles = BubbleLayerController::Get();
  double touched = Time::Now();
  while (bubbles->BenchBubbleIsActive() && Time::Now() - touched < kPause) {
    if (Touches::Get().Count() > 0) touched = Time::Now();
    co_await NextFrame();
  }
  bubbles->HideBenchUpgradeBubble();
}

Routine<> TutorialStep::PointAt(SceneObject& thing, float higher) {
  Ref<SceneObject> shown = &thing;
  co_await CloseBubble();  // or it covers the arrow
  if (!shown) co_return;   // the player was faster
  AtEnd leave([arrow = Ref(&Tutorial3dArrow::PointAt(thing, higher))] {
    if (arrow) arrow->Owner().Destroy();
  });
  if (!ClickManager::IsSeen(thing.WorldPosition())) ClickManager::Get()->TryMoveCameraToObject(thing);
  co_await Until([&] { return !shown || !shown->IsActiveInTree(); });
}

TutorialStep::Ending TutorialStep::Say(Element& pinnedObject, int text, bool isAbove, int distance) {
  auto tips = TutorialController::Get()->tutorialTips;
  if (text) tips->Init(pinnedObject, text, isAbove, distance);
  return Ending([tips] {
    if (tips) tips->Hide();
  });
}

// A prize that flies to its place would hardly be seen in the dark.
static bool IsPrizeFlying() {
  auto* hud = HUD::Get();
  auto isFlight = [](SceneObject* child) { return bool(child->Find<CurrencyTakeAnimation>()); };
  return hud && std::ranges::any_of(hud->Owner().Children(), isFlight);
}

bool TutorialStep::IsUndisturbed() {
  return Manager::Get() && !WindowController::Get().AnyWindowIsOpenedOrLoading() && !IsPrizeFlying();
}

bool TutorialStep::IsFirstTimeIn(int level) {
  auto& player = PlayerUserStorage::Get().GetData();
  return player.level == level && !Contains(player.cityPassed, CityStorage::Get().GetCityByLevel(level));
}

bool TutorialStep::HasReached(int level, float progress) {
  bool isThere = IsFirstTimeIn(level);
  return PlayerHelper::Get().LvlReached(level) && (!isThere || LevelController::GetProgress() >= progress);
}
