#include "engine/navigation/NavigationAgent.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/objects/SceneObject.h"

COMPONENT(NavigationAgent)

static Vector2 OnGround(Vector3 place) { return {place.x, place.z}; }

void NavigationAgent::OnCreate() {
  auto& agents = Navigation::Get().agents;
  std::erase(agents, nullptr);
  agents.push_back(this);
}

void NavigationAgent::OnEnable() {
  PlaceAt(OnGround(Owner().WorldPosition()));
  height = Owner().WorldPosition().y;
}

void NavigationAgent::SetDestination(Vector3 place) {
  auto& navigation = Navigation::Get();
  auto found = navigation.surfaces.find(surface);
  if (found == navigation.surfaces.end()) {
    Log::Error("'{}' cannot go anywhere: there is no surface '{}'", Owner().name, surface);
    return;
  }
  Vector2 here = OnGround(Owner().WorldPosition());
  if ((here - Position()).Length() > 0.001f) PlaceAt(here);
  height = found->second.Height();
  Agent::SetDestination(found->second, OnGround(place));
  walk = ++navigation.walks;
  waitingSince = 0;
  setOut = nextLook = Time::Now();
  course = Stand(here, setOut);
}

void NavigationAgent::Stop() { PlaceAt(OnGround(Owner().WorldPosition())); }

Vector3 NavigationAgent::Destination() const {
  Vector2 place = Agent::Destination();
  return {place.x, height, place.y};
}

void NavigationAgent::LookAround() {
  constexpr double kPause = 0.2;
  constexpr float kInSight = 6, kSamePlace = 0.6f;
  const double now = Time::Now();
  if (surface != "floor" || now < nextLook) return;
  // Those who set out together don't all think in the same frame.
  nextLook = now + (nextLook > setOut ? kPause : kPause * (1 + walk % 8) / 8);

  auto& navigation = Navigation::Get();
  std::vector<Passer> others;
  others.reserve(navigation.agents.size());
  bool isTaken = false;
  for (auto& agent : navigation.agents) {
    const NavigationAgent* other = agent.Get();
    if (!other || other == this || !other->Owner().IsActiveInTree()) continue;
    const Vector2 place = OnGround(other->Owner().WorldPosition());
    if ((place - Position()).Length() > kInSight || other->surface != surface) continue;
    if (other->IsTravelling()) {
      others.push_back({other->course.From(now), other->walk < walk});
    } else {
      others.push_back({Stand(place, now), false});
      isTaken |= (place - Agent::Destination()).Length() < kSamePlace;
    }
  }
  course = GiveWay(*this, others, navigation.surfaces.at(surface), now, float(now - setOut));
  if (isTaken) WaitOutside(now);
}

void NavigationAgent::WaitOutside(double now) {
  constexpr float kStep = 0.9f, kLook = 0.2f;
  constexpr double kPatience = 3;
  float toStop = CurrentSpeed() * (kLook + CurrentSpeed() / acceleration / 2);
  if (RemainingDistance() - toStop > kStep) return;
  if (waitingSince == 0) waitingSince = now;
  if (now < waitingSince + kPatience) pace = 0;
}

void NavigationAgent::OnFrame() {
  bool stood = HasArrived();
  if (!stood) LookAround();
  Vector3 ahead = Owner().Turn() * Vector3{0, 0, 1};
  SetHeading(std::atan2(ahead.x, ahead.z) / kDegrees);
  Advance(Time::Delta());
  if (stood) return;
  Owner().SetWorldPosition({Position().x, height, Position().y});
  if (turns) Owner().SetTurn(Quaternion::About({0, 1, 0}, Heading()));
}
