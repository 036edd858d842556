#include "engine/input/Touchable.h"

#include "engine/base/Time.h"
#include "engine/input/Touches.h"
#include "engine/objects/SceneObject.h"

COMPONENT(Touchable)

Touchable& Touchable::Of(SceneObject& object) {
  auto* found = object.Find<Touchable>();
  return found ? *found : object.Add<Touchable>();
}

void Touchable::Rest(double seconds) { restsUntil = Time::Now() + seconds; }
bool Touchable::IsResting() const { return Time::Now() < restsUntil; }

bool Touchable::TakesPresses() const {
  return clicked.HasSubscribers() || held.HasSubscribers() || pressed.HasSubscribers();
}

bool Touchable::TakesDrags() const {
  return dragAxis != Axis::None && (dragged.HasSubscribers() || dragBegan.HasSubscribers());
}

void Touchable::OnDisable() { Touches::Get().LetGoOf(*this); }
