#include "engine/animation/ObjectMover.h"

std::optional<Animatable::Property> ObjectMover::FindProperty(std::string_view name) {
  auto Sets = [](float& value) { return Property{[&value](float given) { value = given; }, value}; };
  if (name == "x") return Sets(moved.at.x);
  if (name == "y") return Sets(moved.at.y);
  if (name == "z") return Sets(moved.at.z);
  if (name == "turnX") return Sets(moved.turn.x);
  if (name == "turnY") return Sets(moved.turn.y);
  if (name == "turnZ" || name == "turn") return Sets(moved.turn.z);
  if (name == "scale") return Sets(moved.scale);
  return {};
}

void ObjectMover::OnAnimated() {
  if (moved.at != shown.at) {
    if (object.Position() != putAt) restingAt = object.Position();
    object.SetPosition(putAt = restingAt + moved.at);
  }
  if (moved.turn != shown.turn) {
    if (object.Turn() != putTurn) restingTurn = object.Turn();
    object.SetTurn(putTurn = restingTurn * Quaternion::Euler(moved.turn));
  }
  if (moved.scale != shown.scale) {
    if (object.Scale() != putScale) restingScale = object.Scale();
    object.SetScale(putScale = restingScale * moved.scale);
  }
  shown = moved;
}
