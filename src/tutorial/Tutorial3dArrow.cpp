#include "tutorial/Tutorial3dArrow.h"

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/render/Collider.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/ModelView.h"
#include "tutorial/HoledScreen.h"

COMPONENT(Tutorial3dArrow)

Tutorial3dArrow& Tutorial3dArrow::PointAt(SceneObject& thing, float higher) {
  static constexpr const char* kModel = "guideArrow";
  auto& object = thing.Parent()->AddChild(kModel);
  auto& arrow = object.Add<Tutorial3dArrow>();
  arrow._tracker = &thing;
  arrow.higher = higher;
  object.AddChild(kModel).Add<ModelView>().Show(ModelLibrary::Get().Make(kModel));
  auto& animator = Animator::Of(*object.Children().front());
  animator.Use(Content::Get().Load<AnimatorPlan>("animations/scenery.motion"));
  animator.Play(kModel);
  arrow.OnLateFrame();
  return arrow;
}

Tutorial3dArrow& Tutorial3dArrow::PointAt(SceneObject& thing, Vector3 place) {
  auto& arrow = PointAt(thing);
  arrow.place = place;
  arrow.OnLateFrame();
  return arrow;
}

// Half a thing's height above it.
void Tutorial3dArrow::OnLateFrame() {
  if (!_tracker || !_tracker->IsActiveInTree()) return Owner().Destroy();
  Owner().Children().front()->SetActive(!TutorialHole::Get().IsTutorialHoleCut());
  if (place) return Owner().SetWorldPosition(*place);
  Bounds box = _tracker->Find<Collider>()->WorldBounds();
  Owner().SetWorldPosition(box.Centre() + Vector3{0, box.Size().y + higher, 0});
}
