// Lets rays hit an object, and so fingers: with a Collider, a thing in the level is tapped like an element of
// the interface.
//
//   bell.Add<Collider>();
//   Touchable::Of(bell).clicked.Subscribe(this, [this](const Touch&) { Ring(); });
#pragma once
#include <optional>

#include "engine/objects/SceneObject.h"
#include "engine/render/Ray.h"

class Collider : public Component {
 public:
  Bounds box;             // around the object's origin; empty: as large as its model
  bool hasShape = false;  // only the triangles of the model itself count
  bool givesWay = false;  // to whatever else the ray hits, though it stands before it

  Bounds WorldBounds() const;

  struct Hit : RayHit {
    Collider* collider;

    // The components of the hit object that are a T.
    template <class T>
    std::vector<T*> All() const {
      std::vector<T*> all;
      for (auto& component : collider->Owner().Components())
        if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
      return all;
    }
  };
  static std::optional<Hit> Find(const Ray& ray);  // the nearest of the active ones

  void OnEnable() override;
  void OnDisable() override;

 private:
  std::optional<RayHit> Meet(const Ray& ray) const;
};
