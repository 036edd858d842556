// Lets an object stand where others do: at one, or between several by their weights. The objects that
// ModelView makes for parts can be such sources too, so that clothes follow the body.
#pragma once
#include "engine/objects/SceneObject.h"

class ParentConstraint : public Component {
 public:
  struct Source {
    Ref<SceneObject> object;
    float weight = 1;
  };
  std::vector<Source> sources;  // their weights can change at any time

  void AddSource(SceneObject& object, float weight = 1) { sources.push_back({&object, weight}); }
  void Follow();

  void OnEnable() override;
  void OnDisable() override;
};
