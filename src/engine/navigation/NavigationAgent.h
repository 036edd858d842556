// Walks with its scene object. While the component is disabled, or its agent stands, others may move the
// object.
//
// On the "floor" all agents give way to each other and go round those who stand or sit there. From a chair
// just let it set out: it waits at its place while somebody passes. Where somebody stands at its destination
// it waits a step away, though not for ever.
#pragma once
#include <map>
#include <string>

#include "engine/base/Run.h"
#include "engine/navigation/Crowd.h"
#include "engine/objects/Component.h"

class NavigationAgent;

// The run's surfaces: "floor" for those who walk, others for what moves on tracks, lanes or belts.
struct Navigation {
  static Navigation& Get() { return Run::Get<Navigation>(); }

  std::map<std::string, NavigationMesh> surfaces;
  std::vector<Ref<NavigationAgent>> agents;
  uint32_t walks = 0;  // that have begun
};

class NavigationAgent : public Component, private Agent {
 public:
  std::string surface = "floor";
  using Agent::acceleration;
  using Agent::brakes;
  using Agent::speed;
  using Agent::stoppingDistance;
  using Agent::turningRoom;
  using Agent::turns;
  FIELDS(surface, speed, acceleration, stoppingDistance, brakes, turns, turningRoom)

  void SetDestination(Vector3 place);
  void Stop();                  // where it is
  Vector3 Destination() const;  // the nearest place on the surface to what was asked for
  using Agent::CurrentSpeed;
  using Agent::HasArrived;
  using Agent::RemainingDistance;

  void OnCreate() override;
  void OnEnable() override;
  void OnFrame() override;

 private:
  void LookAround();
  void WaitOutside(double now);
  bool IsTravelling() const { return IsActive() && !HasArrived(); }

  float height = 0;
  Course course;      // as it last looked around
  uint32_t walk = 0;  // its number: who set out earlier goes first
  double setOut = 0, nextLook = 0;
  double waitingSince = 0;  // for somebody to leave its destination
};
