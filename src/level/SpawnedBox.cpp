#include "level/SpawnedBox.h"

#include "app/HapticFeedbackController.h"
#include "engine/animation/Figure.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/input/Touches.h"
#include "engine/render/Collider.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "level/ClickManager.h"
#include "level/LevelScene.h"
#include "level/PlayEffect.h"
#include "sound/SoundsManager.h"
#include "ui/WindowController.h"

COMPONENT(SpawnedBox)

// What the player has bought may arrive out of his sight: the camera goes there once, unless he is moving it.
static Routine<> ShowToPlayer(SceneObject& box) {
  constexpr float kHud = 300, kDock = 420;  // at the ends of the screen, in canvas units
  co_await Until([] { return !WindowController::Get().AnyWindowIsOpenedOrLoading(); });
  auto& screen = ScreenRoot::Get();
  float y = screen.PointOver(box.WorldPosition()).y;
  bool isSeen = y > kHud && y < screen.Size().y - kDock;
  if (!isSeen && ClickManager::Get() && Touches::Get().Count() == 0)
    ClickManager::Get()->TryMoveCameraToObject(box);
}

SpawnedBox& SpawnedBox::Place(SceneObject& parent, const Spot& spot, ModelInstance model) {
  auto& object = parent.AddChild("box");
  object.SetPosition(LevelScene::ToWorld(spot));
  auto& box = object.Add<SpawnedBox>();
  auto& figure = object.Add<Figure>();
  figure.Show(std::move(model));
  figure.Use(Content::Get().Load<AnimatorPlan>("animations/crate.motion"));
  object.Add<Collider>();
  Touchable::Of(object).clicked.Subscribe(&box, [&box](const Touch&) { box.Click(); });
  box.StartRoutine(ShowToPlayer(object));
  return box;
}

void SpawnedBox::Click() {
  if (isInAnim) return;
  HapticFeedbackController::Vibrate(VibrateStyle::Medium, false);
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  SoundsManager::Get().PlayOneShotFX(AudioClips::BILL_BOX_OPEN);
  opening.Raise();
  PlayAnim();
}

void SpawnedBox::PlayAnim() {
  if (!std::exchange(isInAnim, true)) Animator::Of(Owner()).SetTrigger("Click");
}

void SpawnedBox::PlaySpawnSound() { SoundsManager::Get().PlayOneShotFX(AudioClips::BILL_BOX_APPEAR); }

void SpawnedBox::StartPlayParticleSystem() {
  PlayEffect("crateOpens", *Owner().Parent(), Owner().Position());
  SoundsManager::Get().PlayOneShotFX(AudioClips::OPEN_BOX);
}

void SpawnedBox::OnAnimationEnd() {
  opened.Raise();
  Owner().Destroy();
}
