// Cars that drive past. They keep their distance and stop before the crossing. Who has passed comes again as
// another car.
#pragma once
#include <deque>

#include "level/LevelScene.h"
#include "level/moving/Track.h"

class TrafficLight;

class Traffic : public Component {
 public:
  void Place(const LevelPlan::Street& round, TrafficLight* light);
  void OnFrame() override;

 private:
  struct Car {
    Ref<SceneObject> object;
    Rolling rolling;
    double setsOut = 0;  // when it comes into the street
    bool isCrossing = false;
  };
  void Drive(Car& car, const Car* ahead);
  bool MayCross(Car& car);
  static void ChangeLook(Car& car);

  Track way;
  std::deque<Car> cars;  // the foremost first
  std::vector<float> pause;
  Ref<TrafficLight> trafficLight;
  float before = 0, after = 0;  // the crossing; 0: there is none
};
