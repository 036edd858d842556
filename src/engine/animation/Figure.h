// A model in the scene: it stands where its object stands, and animations move its parts. Lengths are those
// of the model's file, and everything counts from the part's place at rest.
//
//   figure.Show(library.Make("chef.crowd", slots));
//   figure.Use(people);                             // a plan of content/animations
//   figure.GetAnimator().SetFloat("Speed", 4.2f);
#pragma once
#include "engine/animation/Animator.h"
#include "engine/render/Model.h"

class WorldRenderer;

class Figure : public Component, public Animatable {
 public:
  void Show(ModelInstance model);
  ModelInstance& Instance() { return model; }

  Animator& GetAnimator() { return Animator::Of(Owner()); }
  void Use(std::shared_ptr<const AnimatorPlan> plan);

  // An object that goes with a part, such as a hand, to hang others on.
  SceneObject& ObjectAt(std::string_view part);

  // "head.turnX": a part's x, y, z, turnX, turnY, turnZ, scale, scaleY, and stretch, which makes it higher
  // and slimmer.
  std::optional<Property> FindProperty(std::string_view name) override;
  void OnAnimated() override;

  void OnEnable() override;
  void OnDisable() override;

  static void DrawAll(WorldRenderer& renderer);  // those that are active

 private:
  friend struct Figures;
  struct Moved {
    Vector3 at, turn;
    float scale = 1, stretch = 1, scaleY = 1;
    bool isMoved = false;
  };
  struct Held {
    std::string part;
    Ref<SceneObject> object;
  };
  struct Looking {
    size_t part;
    float up, side;
  };
  void FindLooking();
  void FaceViewer();
  void MoveHeld();

  ModelInstance model;
  std::shared_ptr<const AnimatorPlan> plan;
  std::vector<Looking> looking;
  std::vector<Moved> moved;  // the model's parts, against their rest
  std::vector<Held> held;
};
