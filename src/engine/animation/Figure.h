// A model in the scene whose parts are moved by animations. Lengths are those of the model's file, and
// everything counts from the part's place at rest.
//
//   figure.Show(library.Make("chef.crowd", slots));
//   figure.Use(people);                             // a plan of content/animations
//   figure.GetAnimator().SetFloat("Speed", 4.2f);
#pragma once
#include "engine/animation/Animator.h"
#include "engine/render/ModelView.h"

class Figure : public ModelView, public Animatable {
 public:
  void Show(ModelInstance shown) override;

  Animator& GetAnimator() { return Animator::Of(Owner()); }
  void Use(std::shared_ptr<const AnimatorPlan> plan);

  // "head.turnX": a part's x, y, z, turnX, turnY, turnZ, scale, scaleY, and stretch, which makes it higher
  // and slimmer.
  std::optional<Property> FindProperty(std::string_view name) override;
  void OnAnimated() override;
  bool WaitsForLook(Animator& moving) override;
  void TakePlace() override;

 private:
  struct Moved {
    Vector3 at, turn;
    float scale = 1, stretch = 1, scaleY = 1;
    bool isMoved = false;
  };
  struct Looking {
    size_t part;
    float up, side;
  };
  void FindPlannedParts();
  void FaceViewer();

  std::shared_ptr<const AnimatorPlan> plan;
  Ref<Animator> animator;  // that moves the parts
  std::vector<Looking> looking;
  std::vector<Moved> moved;  // the model's parts, against their rest
};
