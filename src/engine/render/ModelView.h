// Shows a model where its object stands. Other objects can go with its parts:
//
//   view.Show(library.Make("waiter.crowd", slots));
//   view.ObjectAt("dish").AddChild("dish").Add<ModelView>().Show(library.Make("dishRamen"));
#pragma once
#include "engine/render/Model.h"
#include "engine/render/Stage.h"

class ModelView : public StageThing {
 public:
  // A new object with the model that the address names, or null.
  static ModelView* Create(const std::string& address, SceneObject& parent);

  virtual void Show(ModelInstance shown);
  // As it stands now. Its colours, grey, glow, opacity and parts can change at any time.
  ModelInstance& Instance() {
    TakePlace();
    return model;
  }

  // An object that goes with a part, such as a hand, to hang others on.
  SceneObject& ObjectAt(std::string_view part);

  void TakePlace() override;
  bool HoldsOthers() const override { return !held.empty(); }
  void Draw(WorldRenderer& renderer) override;

 protected:
  ModelInstance model;

 private:
  struct Held {
    std::string part;
    Ref<SceneObject> object;
  };
  void MoveHeld();
  std::vector<Held> held;
};
