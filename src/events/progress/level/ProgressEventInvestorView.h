// The event's investor stands beside the treasure, once he has come.
#pragma once
#include "engine/animation/Figure.h"
#include "level/LevelScene.h"

class Bench;

class ProgressEventInvestorView : public Component {
 public:
  static constexpr int kComesAtLevel = 10;  // of the second station

  void Place(LevelScene& scene, Bench* secondStation);
  void OnInvestorClicked();  // opens his window if he has something to give
  Vector3 Head() const;      // in the world

 private:
  Routine<> Come();

  Ref<LevelScene> scene;
  Ref<Bench> station;
  Ref<Figure> figure;
};
