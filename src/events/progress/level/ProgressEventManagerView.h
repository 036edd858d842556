// Where a manager stands in the level, once he is hired.
#pragma once
#include "engine/animation/Figure.h"
#include "level/LevelScene.h"

class BenchProgressEvent;

class ProgressEventManagerView : public Component {
 public:
  void Place(LevelScene& scene, int id, const Spot& spot, BenchProgressEvent* station);

  int Id() const { return id; }
  BenchProgressEvent* Station() const { return station.Get(); }  // null: he helps all of them
  Vector3 Head() const;                                          // in the world

 private:
  Routine<> Work();
  void Appear();
  Routine<> ShowToPlayer();

  int id = 0;
  Spot spot;
  Ref<LevelScene> scene;
  Ref<BenchProgressEvent> station;
  Ref<Figure> figure;
};
