// Builds a restaurant's scene from its plan: floor, walls and street, cooking places, tables, chairs, the
// counter, the ground that people walk on, light and camera.
#pragma once
#include <memory>

#include "engine/objects/SceneObject.h"
#include "engine/render/ModelLibrary.h"
#include "level/LevelPlan.h"

class LevelScene : public Component {
 public:
  void Show(std::shared_ptr<const LevelPlan> plan);
  const LevelPlan& Plan() const { return *plan; }

  // A model standing on the floor; lengths of the plan become those of the world.
  SceneObject& Place(std::string_view model, const Spot& spot, const ModelSlots& slots = {});
  void PlaceTable(const LevelPlan::Table& table);  // with its chairs
  static Vector3 ToWorld(const Spot& spot, float height = 0);

 private:
  void ShowScenery();
  void LayFloor();
  void Light();
  std::shared_ptr<const LevelPlan> plan;
};
