#pragma once
#include "engine/objects/SceneObject.h"

// Shows a hidden object when a button or an animation tells it to.
class ObjectActivator : public Component {
 public:
  Ref<SceneObject> objectToActivate;
  FIELDS(objectToActivate)

  void ActivateGO() {
    if (objectToActivate) objectToActivate->SetActive(true);
  }
  OPERATIONS(ActivateGO)
};
