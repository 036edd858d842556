#include "level/SpawnedBox.h"

#include "app/HapticFeedbackController.h"
#include "engine/animation/Figure.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/input/Touches.h"
#include "engine/render/Collider.h"
#include "engine/tasks/Loop.h"
#include "level/ClickManager.h"
#include "level/LevelScene.h"
#include "level/Manager.h"
#include "level/PlayEffect.h"
#include "level/benches/Bench.h"
#include "sound/SoundsManager.h"
#include "ui/WindowController.h"

COMPONENT(SpawnedBox)

namespace {

// Those that are closed, and the camera's way to what is out of the player's sight.
struct Crates {
  std::vector<Ref<SceneObject>> closed;
  Vector3 before;  // where the player was, or had something to open
  RoutineHandle visit;

  // Whether one waits here that he couldn't open from where he was.
  bool IsOneHere(const ClickManager& camera) const {
    Vector3 way = camera.Middle() - before;
    return std::ranges::any_of(closed, [&](auto& crate) {
      if (!crate) return false;
      Vector3 place = crate->WorldPosition();
      return ClickManager::IsSeen(place) && !ClickManager::IsSeen(place + way);
    });
  }
};

bool IsMovedFrom(Vector3 there, const ClickManager& camera) {
  constexpr float kTap = 1;  // so far a finger that taps may move the level
  return (camera.Middle() - there).Length() > kTap;
}
bool IsAtBench() {
  return std::ranges::any_of(Manager::Get()->benches, [](auto& bench) { return bench->IsChosen(); });
}
bool IsInWindow() { return WindowController::Get().AnyWindowIsOpenedOrLoading(); }

// Back when nothing is left to do there, unless the player has moved on.
Routine<> Visit(ClickManager& camera, Vector3 place, Ref<SceneObject> crate) {
  constexpr double kLook = 1.5;  // seconds, at what was in it
  auto& crates = Run::Get<Crates>();
  co_await camera.TryMoveCameraToObject(place);
  Vector3 there = camera.Middle();
  auto hasMovedOn = [&] { return IsAtBench() || IsMovedFrom(there, camera); };
  auto isDone = [&] { return !crate && !crates.IsOneHere(camera); };
  auto isBusy = [] {
    return Touches::Get().Count() > 0 || TutorialHole::Get().IsTutorialHoleCut() || IsInWindow();
  };
  do {
    co_await Until([&] { return isDone() || hasMovedOn(); });
    co_await Seconds(kLook);
    if (hasMovedOn()) co_return;
  } while (!isDone() || isBusy());
  co_await camera.TryMoveCameraToObject(crates.before);
}

}  // namespace

Routine<> ShowToPlayer(Vector3 place, Ref<SceneObject> crate) {
  co_await Until([] { return !IsInWindow() && !IsAtBench(); });
  Ref<ClickManager> camera = ClickManager::Get();
  if (!camera) co_return;
  Vector3 here = camera->Middle();
  co_await Until([] { return Touches::Get().Count() == 0; });  // a tap closes a bubble as it begins
  if (IsMovedFrom(here, *camera) || ClickManager::IsSeen(place)) co_return;
  auto& crates = Run::Get<Crates>();
  if (!crates.visit.IsRunning() || crates.IsOneHere(*camera)) crates.before = camera->Middle();
  crates.visit.Stop();
  crates.visit = camera->StartRoutine(Visit(*camera, place, crate));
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
  auto& closed = Run::Get<Crates>().closed;
  std::erase_if(closed, [](auto& crate) { return !crate; });
  closed.push_back(&object);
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
