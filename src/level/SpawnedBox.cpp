#include "level/SpawnedBox.h"

#include "app/HapticFeedbackController.h"
#include "engine/animation/Figure.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/input/Touches.h"
#include "engine/render/Collider.h"
#include "engine/tasks/Loop.h"
#include "level/ClickManager.h"
#include "level/LevelNews.h"
#include "level/LevelScene.h"
#include "level/Manager.h"
#include "level/PlayEffect.h"
#include "level/benches/Bench.h"
#include "sound/SoundsManager.h"
#include "ui/WindowController.h"

COMPONENT(SpawnedBox)

namespace {

// The camera's way to crates out of the player's sight.
struct CrateVisit {
  Vector3 before;                        // where the player was
  std::vector<Ref<SceneObject>> crates;  // that have come since he left
  RoutineHandle routine;

  bool IsOneInSight() const {
    return std::ranges::any_of(
        crates, [](auto& crate) { return crate && ClickManager::IsSeen(crate->WorldPosition()); });
  }
  SceneObject* Closed() const {
    auto found = std::ranges::find_if(crates, [](auto& crate) { return bool(crate); });
    return found == crates.end() ? nullptr : found->Get();
  }
};

bool IsPlayerBusy() {
  auto isChosen = [](auto& bench) { return bench->IsChosen(); };
  return Touches::Get().Count() > 0 || TutorialHole::Get().IsTutorialHoleCut() ||
         WindowController::Get().AnyWindowIsOpenedOrLoading() ||
         std::ranges::any_of(Manager::Get()->benches, isChosen);
}

// On to the next crate when nothing is left to do there, and then back, unless the camera is moved before.
Routine<> Visit(ClickManager& camera, const CrateVisit& visit, Vector3 place) {
  constexpr double kLook = 1.5;  // seconds, at what was in it
  constexpr float kTap = 1;      // so far a finger that taps may move the level
  // A bench's bubble would be cut by the screen's edge, and keep the camera from coming back.
  LevelNews::Get().levelTouched.Raise();
  for (SceneObject* next = nullptr;; place = next->WorldPosition()) {
    co_await camera.TryMoveCameraToObject(place);
    Vector3 there = camera.Middle();
    auto isMoved = [&] { return (camera.Middle() - there).Length() > kTap; };
    do {
      co_await Until([&] { return !visit.IsOneInSight() || isMoved(); });
      co_await Seconds(kLook);
      if (isMoved()) co_return;
    } while (visit.IsOneInSight() || IsPlayerBusy());
    next = visit.Closed();
    if (!next) break;
  }
  camera.TryMoveCameraToObject(visit.before);
}

}  // namespace

Routine<> ShowToPlayer(Vector3 place, Ref<SceneObject> crate) {
  co_await Until([] { return !WindowController::Get().AnyWindowIsOpenedOrLoading(); });
  auto* camera = ClickManager::Get();
  if (!camera) co_return;
  auto& visit = Run::Get<CrateVisit>();
  if (!visit.routine.IsRunning()) visit = {.before = camera->Middle(), .crates = {}, .routine = {}};
  bool isSeen = ClickManager::IsSeen(place);
  if (isSeen && camera->Middle() == visit.before) co_return;  // it can wait where he is
  if (crate) visit.crates.push_back(crate);
  if (isSeen || Touches::Get().Count() > 0) co_return;
  visit.routine.Stop();
  visit.routine = camera->StartRoutine(Visit(*camera, visit, place));
}

SpawnedBox& SpawnedBox::Place(SceneObject& parent, const Spot& spot, ModelInstance model) {
  auto& object = parent.AddChild("box");
  object.SetPosition(LevelScene::ToWorld(spot));
  auto& box = object.Add<SpawnedBox>();
  box.isCowboys = model.GetModel()->name == "cowboyCrate";
  auto& figure = object.Add<Figure>();
  figure.Show(std::move(model));
  figure.Use(Content::Get().Load<AnimatorPlan>("animations/crate.motion"));
  object.Add<Collider>();
  Touchable::Of(object).clicked.Subscribe(&box, [&box](const Touch&) { box.Click(); });
  box.StartRoutine(ShowToPlayer(object.WorldPosition(), &object));
  return box;
}

void SpawnedBox::Click() {
  if (isInAnim) return;
  HapticFeedbackController::Vibrate(VibrateStyle::Medium, false);
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  if (isCowboys) SoundsManager::Get().PlayOneShotFX(AudioClips::BILL_BOX_OPEN);
  opening.Raise();
  PlayAnim();
}

void SpawnedBox::PlayAnim() {
  if (!std::exchange(isInAnim, true)) Animator::Of(Owner()).SetTrigger("Click");
}

void SpawnedBox::PlaySpawnSound() {
  if (isCowboys) SoundsManager::Get().PlayOneShotFX(AudioClips::BILL_BOX_APPEAR);
}

void SpawnedBox::StartPlayParticleSystem() {
  PlayEffect("crateOpens", *Owner().Parent(), Owner().Position());
  SoundsManager::Get().PlayOneShotFX(AudioClips::OPEN_BOX);
}

void SpawnedBox::OnAnimationEnd() {
  opened.Raise();
  Owner().Destroy();
}
