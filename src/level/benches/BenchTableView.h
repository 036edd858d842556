// How a cooking place looks: a mark on the floor, then a crate that wants a tap, then a stove.
#pragma once
#include "level/LevelScene.h"

class Bench;
class SpawnedBox;

class BenchTableView : public Component {
 public:
  void Show(Bench& bench, const LevelPlan::CookingPlace& place, LevelScene& scene);  // closed

  SpawnedBox& SetBoxState();
  void SetOpenedState();
  bool IsBoxState() const { return bool(box); }
  SpawnedBox* Box() const { return box.Get(); }
  SceneObject* Shown() const { return shown.Get(); }  // but for the crate

 private:
  void Change(const std::string& model);

  Ref<Bench> bench;
  Ref<LevelScene> scene;
  LevelPlan::CookingPlace place;
  Ref<SceneObject> shown;
  Ref<SpawnedBox> box;
};
