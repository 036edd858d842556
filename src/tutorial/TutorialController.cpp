#include "tutorial/TutorialController.h"

#include "engine/base/Lists.h"
#include "engine/input/Touchable.h"
#include "engine/render/ModelLibrary.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "game/base/StartsWith.h"
#include "game/player/ActiveTutorial.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/benches/BenchTable.h"
#include "level/benches/BenchTableView.h"
#include "tutorial/TutorialBubble.h"
#include "tutorial/UpgradeSoftTutorial.h"

COMPONENT(TutorialController)

STARTS_WITH(Level, TutorialController::Create())

using enum TutorialUnlockButtonType;

void TutorialController::Create() {
  auto* controller = Templates::Get().Create<TutorialController>("TutorialLayer", ScreenRoot::Get());
  if (controller) controller->Init();
}

void TutorialController::OnCreate() {
  LevelController::Get().OnLevelChanged.Subscribe(this, [this] { LeaveLevel(); });
  LevelNews::Get().levelOpened.Subscribe(this, [this](Manager& manager) {
    if (!manager.benches.empty()) StartRoutine(LeadToFirstBench(manager.benches.front()));
  });
}

// The queue

void TutorialController::AddIncompleteSteps() {
  std::deque<TutorialStep*> added;
  for (auto& step : _allSteps) {
    bool isKnown = step.get() == _currentStep || Contains(_currentSteps, step.get());
    if (isKnown || TutorialUserDataStorage::Get().IsStepComplete(step->id())) continue;
    added.push_back(step.get());
    for (auto button : step->UnlockItems()) LockedButtonController::Get().LockButton(button);
  }
  _currentSteps.insert(_currentSteps.begin(), added.begin(), added.end());
}

void TutorialController::GetNextStep() {
  for (;;) {
    _currentStep = _currentSteps.empty() ? nullptr : _currentSteps.front();
    if (!_currentStep) return;
    _currentSteps.pop_front();
    bool isTaught = TutorialUserDataStorage::Get().IsStepComplete(_currentStep->id());  // but for its end
    if (!isTaught && !_currentStep->IsAutoFinish()) return;
    Finish(*_currentStep);
  }
}

void TutorialController::Finish(TutorialStep& step) {
  auto& buttons = LockedButtonController::Get();
  step.OnFinishStep();
  for (auto button : step.UnlockItems()) {
    if (!buttons.IsButtonsUnlockedOrUnlocking(button)) buttons.OpenButtonSilently(button);
  }
}

void TutorialController::TryReInit() {
  AddIncompleteSteps();
  if (!loop.IsRunning()) StartTutorial();
}

void TutorialController::SkipTutorial(const std::vector<Lesson>& expect) {
  if (_currentStep) _currentSteps.push_front(std::exchange(_currentStep, nullptr));
  for (auto* step : std::exchange(_currentSteps, {}))
    Contains(expect, step->id()) ? _currentSteps.push_back(step) : Finish(*step);
  TutorialBubble::Clear();
  if (loop.IsRunning()) StartTutorial();
}

void TutorialController::SkipStepWithId(Lesson id) {
  bool isCurrent = IsCurrent(id);
  if (isCurrent) std::exchange(_currentStep, nullptr)->OnFinishStep();
  std::erase_if(_currentSteps, [&](auto* step) {
    if (step->id() == id) step->OnFinishStep();
    return step->id() == id;
  });
  if (isCurrent && loop.IsRunning()) StartTutorial();
}

// The lessons

void TutorialController::StartTutorial() {
  loop.Stop();
  if (_currentStep) _currentSteps.push_front(std::exchange(_currentStep, nullptr));
  loop = StartRoutine(TutorialLoop());
}

// Whoever leaves an event's restaurant has learnt enough there. Other lessons begin anew in the next one,
// unless the player knows them by then.
void TutorialController::LeaveLevel() {
  isTeaching && _currentStep->Event() ? lesson.Stop() : StartTutorial();
}

Routine<> TutorialController::TutorialLoop() {
  co_await Until([] { return !WindowController::Get().AnyWindowIsOpenedOrLoading(); });
  for (GetNextStep(); _currentStep; GetNextStep()) {
    co_await Until([this] { return _currentStep->AutoSkip() || _currentStep->CanStartStep(); });
    if (_currentStep->AutoSkip()) {
      _currentSteps.push_back(_currentStep);
      co_await NextFrame();
    } else {
      co_await Teach();
    }
  }
}

Routine<> TutorialController::Teach() {
  auto& step = *_currentStep;
  isTeaching = true;
  if (step.HasActiveId()) ActiveTutorial::Get().id = step.id();
  StatHelper::SendNewTableEvent(step.id(), true);
  lesson = StartRoutine(step.Play());
  AtEnd end([this] {
    lesson.Stop();
    isTeaching = false;
    ActiveTutorial::Get().id = ActiveTutorial::kNone;
  });
  co_await lesson;
  Finish(step);
}

// The lesson on the first bench where the player is; none where he knows it by then.
static std::optional<Lesson> LessonOnFirstBench() {
  using enum Lesson;
  if (LevelIsInEventState::IsInEvent()) {
    auto type = EventScheduleController::Get().CurrentEventType();
    if (type == EEventType::Progress) return ProgressEventFirstStation;
    return type == EEventType::StoryMode ? StoryModEvent : DefaultEvent;
  }
  int level = PlayerUserStorage::Get().GetLevel();
  if (level == 1) return InstallBenchFirstLevel;
  if (level == 2) return InstallBenchSecondLevel;
  return {};
}

// Every restaurant begins with it. The arrow hops over its crate as soon as the player can pay.
Routine<> TutorialController::LeadToFirstBench(Ref<Bench> bench) {
  auto isOver = [=] { return !bench || bench->isOpened(); };
  auto isKnown = [] {
    auto lesson = LessonOnFirstBench();
    return !lesson || TutorialUserDataStorage::Get().IsStepComplete(*lesson);
  };
  co_await Until([=] {
    return isOver() || (isKnown() && bench->CanUpgrade() && !WindowController::Get().AnyWindowIsOpened());
  });
  if (isOver()) co_return;
  if (hopping) hopping->Owner().Destroy();
  Vector3 place = bench->plan.arrow * ModelLibrary::Get().Scale();
  hopping = &Tutorial3dArrow::PointAt(*bench->tables.front()->myView->Shown(), place);
}

// What others ask

bool TutorialController::NeedShowRelicFooter(const RelicData* relicData) {
  using enum Lesson;
  if (!LockedButtonController::Get().IsButtonsUnlocked(RelicWindowButton)) return false;
  if (TutorialUserDataStorage::Get().IsStepComplete(BannerRelicUpgrade) || !_currentStep) return true;
  auto isMissing = [](RelicType type) { return RelicHelper::GetValue(type) <= 0; };
  if (!relicData) {
    return (IsCurrent(BannerRelicUpgrade) && isTeaching) ||
           (IsCurrent(TipsRelicTutorial) && isMissing(RelicType::TipsChance));
  }
  if (IsCurrent(TipsRelicTutorial))
    return relicData->type == RelicType::TipsChance && isMissing(relicData->type);
  return IsCurrent(BannerRelicUpgrade) && isTeaching && relicData->type == RelicType::HardBannerChance &&
         isMissing(relicData->type);
}

bool TutorialController::CanShowRelicTabs() {
  if (IsCurrent(Lesson::BattlePass)) return isTeaching;
  return std::ranges::none_of(_currentSteps, [](auto* step) { return step->id() == Lesson::BattlePass; });
}

// Until the player taps there himself.
void TutorialController::PointAt(Element& element, double seconds) {
  if (pointing) pointing->Hide();
  pointing = Tutorial2dArrow::TapOn(element);
  if (!pointing) return;
  Touchable::Of(element).touched.Subscribe(pointing.Get(), [hand = pointing](auto&) { hand->Hide(); });
  StartRoutine(PointFor(pointing, seconds));
}
Routine<> TutorialController::PointFor(Ref<Tutorial2dArrow> arrow, double seconds) {
  co_await Seconds(seconds);
  if (arrow) arrow->Hide();
}

void TutorialController::HopOver(SceneObject& thing) {
  if (hopping && hopping->Target() == &thing) return;
  if (hopping) hopping->Owner().Destroy();
  hopping = &Tutorial3dArrow::PointAt(thing);
}

void TutorialController::ShowSoftTutorial(bool isShown) {
  if (auto* hint = UpgradeSoftTutorial::Get()) isShown ? hint->Show() : hint->Hide();
}

// One hand at a time is enough. It is small and reaches far into the button, as the quest stands above.
void TutorialController::ShowArrow(bool isShown) {
  constexpr float kSmall = 2 / 3.f;
  constexpr int kReach = 80;
  isShown = isShown && ActiveTutorial::Get().id == ActiveTutorial::kNone;
  if (isShown == bool(upgradeArrow)) return;
  auto& buttons = LockedButtonController::Get().GetButtons(UpgradeButton);
  if (!isShown) {
    upgradeArrow->Hide();
    upgradeArrow = {};
  } else if (!buttons.empty()) {
    upgradeArrow = Tutorial2dArrow::CreateArrow(ElementOf(*buttons.front()), -kReach, 0);
    if (upgradeArrow) upgradeArrow->Owner().SetScale({kSmall, kSmall, 1});
  }
}
