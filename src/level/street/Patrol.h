// Somebody who passes by, again and again: goes from point to point, waits or sits there, and crosses the
// street when the light allows it. Where the round ends out of sight, somebody else comes next.
#pragma once
#include "level/people/Person.h"

class TrafficLight;

class Patrol : public Person {
 public:
  // At first somewhere on the way to the second point: at a share of it.
  void Init(const LevelPlan::Street& round, LevelScene& scene, TrafficLight* light, float share);

 protected:
  float GetSpeed() const override { return speed; }
  bool Hurries() const override { return false; }

 private:
  Routine<> PatrolRoute();
  size_t NextAfter(size_t point) const;
  Routine<> Stay(const LevelPlan::Street::Point& point);
  Routine<> WaitForLight();
  void ComeAnew();

  LevelPlan::Street round;
  Ref<LevelScene> scene;
  Ref<TrafficLight> trafficLight;
  float speed = 0;
};
