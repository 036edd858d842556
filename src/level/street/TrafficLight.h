// Lets cars pass, or those who cross the street on foot: in turn, or when it is tapped. Whoever is on the
// crossing finishes first.
#pragma once
#include <vector>

#include "engine/objects/SceneObject.h"
#include "level/LevelScene.h"

class ModelView;

enum class TrafficLightState { CarsCanMove, Waiting, PedestriansCanMove };

class TrafficLight : public Component {
 public:
  void Place(const LevelPlan::Crossing& plan, LevelScene& scene);

  TrafficLightState CurrentState() const;
  void RegisterCrossWalker(SceneObject& who, bool isCar);
  void UnregisterCrossWalker(SceneObject& who);
  void OnClick();

 private:
  struct CrossWalker {
    Ref<SceneObject> who;
    bool isCar;
  };
  Routine<> SwitchTrafficLightState();
  void SwitchState();
  bool IsCrossingFree() const;

  float switchInterval = 0;
  std::vector<Ref<ModelView>> views;
  std::vector<CrossWalker> crossWalkers;
  bool switchedByClick = false;
  TrafficLightState state = TrafficLightState::PedestriansCanMove;
};
