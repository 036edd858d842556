#include "engine/render/Collider.h"

#include "engine/base/Run.h"
#include "engine/render/ModelView.h"

COMPONENT(Collider)

namespace {
struct Colliders {
  std::vector<Collider*> active;
};
}  // namespace

void Collider::OnEnable() { Run::Get<Colliders>().active.push_back(this); }
void Collider::OnDisable() { std::erase(Run::Get<Colliders>().active, this); }

Bounds Collider::WorldBounds() const {
  if (!box.IsEmpty()) return box.Moved(Owner().World());
  auto* view = Owner().Find<ModelView>();
  return view && view->Instance().GetModel() ? view->Instance().GetModel()->bounds.Moved(Owner().World())
                                             : Bounds{};
}

std::optional<RayHit> Collider::Meet(const Ray& ray) const {
  if (!box.IsEmpty()) return HitBox(ray, box, Owner().World());
  auto* view = Owner().Find<ModelView>();
  if (!view || !view->Instance().GetModel()) return {};
  if (hasShape) return HitModel(ray, view->Instance());
  return HitBox(ray, view->Instance().GetModel()->bounds, Owner().World());
}

std::optional<Collider::Hit> Collider::Find(const Ray& ray) {
  std::optional<Hit> nearest;
  auto rank = [](const Hit& hit) { return std::pair(hit.collider->givesWay, hit.distance); };
  for (auto* collider : Run::Get<Colliders>().active) {
    auto met = collider->Meet(ray);
    if (!met) continue;
    Hit hit{*met, collider};
    if (!nearest || rank(hit) < rank(*nearest)) nearest = hit;
  }
  return nearest;
}
