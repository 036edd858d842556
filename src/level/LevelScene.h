// Builds a restaurant's scene from its plan: floor, walls and street, cooking places, tables, chairs, the
// counter, the ground that people walk on, light and camera.
#pragma once
#include <memory>
#include <stdexcept>

#include "engine/objects/SceneObject.h"
#include "engine/render/ModelLibrary.h"
#include "level/LevelPlan.h"

class Figure;

class LevelScene : public Component {
 public:
  void Show(std::shared_ptr<const LevelPlan> plan);
  const LevelPlan& Plan() const { return *plan; }

  // A model standing on the floor; lengths of the plan become those of the world. It can move if there is a
  // file of its name in content/animations.
  SceneObject& Place(std::string_view model, const Spot& spot, const ModelSlots& slots = {});
  // Somebody or something whose parts move, and who likes to be tapped.
  Figure& PlaceFigure(ModelInstance model, const Spot& spot,
                      const std::string& motions = "animations/people.motion");
  void PlaceTable(const LevelPlan::Table& table);  // with its chairs
  // Adds a T, or the class that this level has in its place.
  template <class T>
  T& Add(SceneObject& object) const {
    auto own = plan->classes.find(std::string(TypeName<T>()));
    if (own == plan->classes.end()) return object.Add<T>();
    auto* type = ComponentType::Find(own->second);
    if (!type) throw std::logic_error("There is no component " + own->second);
    return dynamic_cast<T&>(object.Attach(type->create(), *type));
  }
  static Vector3 ToWorld(const Spot& spot, float height = 0);

 private:
  void ShowScenery();
  void LayFloor();
  void Light();
  std::shared_ptr<const LevelPlan> plan;
};
