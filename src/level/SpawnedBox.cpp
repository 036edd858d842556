#include "level/SpawnedBox.h"

#include "app/HapticFeedbackController.h"
#include "engine/animation/Figure.h"
#include "engine/content/Content.h"
#include "engine/input/Touchable.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/render/Collider.h"
#include "level/LevelScene.h"
#include "level/PlayEffect.h"
#include "level/ShowPurchase.h"
#include "sound/SoundsManager.h"

COMPONENT(SpawnedBox)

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
  ShowPurchase(object, object.WorldPosition());
  return box;
}

void SpawnedBox::StandInTheWay() {
  for (float side : {-0.3f, 0.3f}) {
    auto& edge = Owner().AddChild("edge");
    edge.SetPosition({side * ModelLibrary::Get().Scale(), 0, 0});
    edge.Add<NavigationAgent>();
  }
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
