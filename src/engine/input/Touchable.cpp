#include "engine/input/Touchable.h"

#include <algorithm>

#include "engine/input/Touches.h"
#include "engine/objects/SceneObject.h"

COMPONENT(Touchable)

Touchable& Touchable::Of(SceneObject& object) {
  auto* found = object.Find<Touchable>();
  return found ? *found : object.Add<Touchable>();
}

void Touchable::Rest(double seconds) { restsUntil = std::max(restsUntil, Time::RealNow() + seconds); }
bool Touchable::IsResting(double time) const { return time < restsUntil; }

bool Touchable::TakesPresses() const {
  return clicked.HasSubscribers() || held.HasSubscribers() || pressed.HasSubscribers();
}

bool Touchable::TakesDrags() const {
  return dragAxis != Axis::None && (dragged.HasSubscribers() || dragBegan.HasSubscribers());
}

void Touchable::OnDisable() { Touches::Get().LetGoOf(*this); }
