#include "engine/navigation/NavigationAgent.h"

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/objects/SceneObject.h"

COMPONENT(NavigationAgent)

static Vector2 OnGround(Vector3 place) { return {place.x, place.z}; }

void NavigationAgent::OnEnable() {
  PlaceAt(OnGround(Owner().WorldPosition()));
  height = Owner().WorldPosition().y;
}

void NavigationAgent::SetDestination(Vector3 place) {
  auto& surfaces = Run::Get<Navigation>().surfaces;
  auto found = surfaces.find(surface);
  if (found == surfaces.end()) {
    Log::Error("'{}' cannot go anywhere: there is no surface '{}'", Owner().name, surface);
    return;
  }
  Vector2 here = OnGround(Owner().WorldPosition());
  if ((here - Position()).Length() > 0.001f) PlaceAt(here);
  height = found->second.Height();
  Agent::SetDestination(found->second, OnGround(place));
}

Vector3 NavigationAgent::Destination() const {
  Vector2 place = Agent::Destination();
  return {place.x, height, place.y};
}

void NavigationAgent::OnFrame() {
  bool stood = HasArrived();
  Vector3 ahead = Owner().Turn() * Vector3{0, 0, 1};
  SetHeading(std::atan2(ahead.x, ahead.z) / kDegrees);
  Advance(Time::Delta());
  if (stood) return;
  Owner().SetWorldPosition({Position().x, height, Position().y});
  if (turns) Owner().SetTurn(Quaternion::About({0, 1, 0}, Heading()));
}
