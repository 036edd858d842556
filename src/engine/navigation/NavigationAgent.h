// Walks with its scene object. While the component is disabled, or its agent stands, others may move the
// object.
#pragma once
#include <map>
#include <string>

#include "engine/navigation/Agent.h"
#include "engine/objects/Component.h"

// The run's surfaces: "floor" for those who walk, others for what moves on tracks, lanes or belts.
struct Navigation {
  std::map<std::string, NavigationMesh> surfaces;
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
  Vector3 Destination() const;  // the nearest place on the surface to what was asked for
  using Agent::CurrentSpeed;
  using Agent::HasArrived;
  using Agent::RemainingDistance;

  void OnEnable() override;
  void OnFrame() override;

 private:
  float height = 0;
};
