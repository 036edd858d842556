/*
 * Keeps a model instance at the world place of its owner, and child objects at the places of the
 * model's parts. TakePlace must set the model's place before MoveHeld runs, because the parts are
 * placed from it. Show, ObjectAt and Instance all go through it, so their results are up to date
 * at once.
 */
#include "engine/render/ModelView.h"

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/ModelReference.h"
#include "engine/render/WorldRenderer.h"

COMPONENT(ModelView)

ModelView* ModelView::Create(const std::string& address, SceneObject& parent) {
  auto reference = Content::Get().Load<ModelReference>(address);
  if (!reference) return nullptr;
  auto& view = parent.AddChild(address).Add<ModelView>();
  view.Show(reference->Make(ModelLibrary::Get()));
  return &view;
}

void ModelView::Show(ModelInstance shown) {
  model = std::move(shown);
  TakePlace();
}

// Gives the same object for a part until that is destroyed, then a new one. A part the model lacks
// is logged but still gets an object, which starts to follow if a later model has that part.
SceneObject& ModelView::ObjectAt(std::string_view part) {
  for (auto& one : held)
    if (one.part == part && one.object && !one.object->IsBeingDestroyed()) return *one.object;
  if (!model.GetModel() || model.GetModel()->FindPart(part) < 0)
    Log::Error("'{}' has no part {} to hold on to", Owner().name, part);
  auto& object = Owner().AddChild(std::string(part));
  held.push_back({std::string(part), &object});
  TakePlace();
  return object;
}

void ModelView::MoveHeld() {
  std::erase_if(held, [](auto& one) { return !one.object; });
  for (auto& one : held) {
    int part = model.GetModel() ? model.GetModel()->FindPart(one.part) : -1;
    if (part < 0) continue;
    // PlaceOf is in the world, but a child is set relative to its owner, so the owner's place is
    // taken out again.
    Transform place = model.place.Inverse() * model.PlaceOf(part);
    one.object->SetPosition(place.origin);
    one.object->SetTurn(
        Quaternion::FromAxes(place.x.Normalized(), place.y.Normalized(), place.z.Normalized()));
  }
}

void ModelView::TakePlace() {
  model.place = Owner().World();
  MoveHeld();
}

void ModelView::Draw(WorldRenderer& renderer) { renderer.Draw(model); }
