#pragma once
#include "engine/animation/Animator.h"

struct OrderPoint {
  int Id = 0;  // of the way to carry a dish
  Ref<SceneObject> OrderModelPoint;
};

// Where the game fastens things to the model of a person.
class CharacterFbxContainer : public Component {
 public:
  Ref<SceneObject> OrderModelPoint;          // a dish in both hands
  std::vector<OrderPoint> ExtraOrderPoints;  // dishes that are carried otherwise
  Ref<Animator> Animator_;
  Ref<SceneObject> LeftLegTransform, LeftLowerLegTransform, LeftUpperLegTransform;
  Ref<SceneObject> RightLegTransform, RightLowerLegTransform, RightUpperLegTransform;
  Ref<SceneObject> MiddleWearPoint;

  void Fields(Archive& archive) {
    VISIT(OrderModelPoint, LeftLegTransform, LeftLowerLegTransform, LeftUpperLegTransform, RightLegTransform,
          RightLowerLegTransform, RightUpperLegTransform, MiddleWearPoint)
    archive("Animator", Animator_);
  }
};
