/*
 * Places its owner at the weighted mean of its sources' positions and directions. While enabled it
 * is listed in the Stage's constraints; Follow does the work and leaves the owner alone if no
 * living source has a weight above 0.
 */
#include "engine/render/ParentConstraint.h"

#include "engine/render/Stage.h"

COMPONENT(ParentConstraint)

void ParentConstraint::OnEnable() { Stage::Get().constraints.push_back(this); }
void ParentConstraint::OnDisable() { std::erase(Stage::Get().constraints, this); }

void ParentConstraint::Follow() {
  Vector3 position, forward, up;
  float weights = 0;
  for (auto& [object, weight] : sources) {
    if (!object || weight <= 0) continue;
    const Transform& place = object->World();
    position += place.origin * weight;
    forward += place.z.Normalized() * weight;
    up += place.y.Normalized() * weight;
    weights += weight;
  }
  if (weights <= 0) return;
  // The mean up need not be square to the mean forward, so x and y are made anew from cross
  // products. Only the position is divided by the weights: x = 0 with weight 1 and x = 4 with
  // weight 3 give 12 / 4 = 3.
  Vector3 z = forward.Normalized(), x = Cross(up, z).Normalized();
  Transform parent = Owner().Parent() ? Owner().Parent()->World() : Transform{};
  Transform local = parent.Inverse() * Transform{x, Cross(z, x), z, position * (1 / weights)};
  Owner().SetPosition(local.origin);
  Owner().SetTurn(Quaternion::FromAxes(local.x.Normalized(), local.y.Normalized(), local.z.Normalized()));
}
