// Somebody on the level's floor. What people do is written as routines that read like a story; here are its
// verbs: walk, turn, step, take, put. A person can vanish at any moment, and whatever the story holds is
// released by its frame.
#pragma once
#include "engine/animation/Figure.h"
#include "engine/navigation/NavigationAgent.h"
#include "level/LevelScene.h"

class Person : public Component {
 public:
  void Appear(const Spot& spot, ModelInstance model);
  void SetLook(ModelInstance model) { figure->Show(std::move(model)); }
  Animator& GetAnimator() const { return figure->GetAnimator(); }
  void UpdateSpeed();  // when something has changed it; who is walking goes on at the new one

 protected:
  virtual float GetSpeed() const = 0;  // tiles a second
  static bool IsSpedUp();              // that boost is running: everybody in the restaurant hurries
  virtual bool Hurries() const { return IsSpedUp(); }
  static constexpr float kSpeedUp = 1.2f;

  Routine<> WalkTo(Spot spot) { return WalkAlong({spot}); }
  Routine<> WalkAlong(std::vector<Spot> way);
  Routine<> WalkAndFace(Spot spot);
  Routine<> TurnTo(Vector3 place);
  void GoAboard(SceneObject& vehicle, Vector3 seat);   // and goes with it
  Routine<> StepTo(Vector3 place, Quaternion facing);  // off the floor that people walk on, as onto a chair
  Routine<> Ride(std::string track);                   // to its end, in a cart

  // Hands reach out, and the dish moves once they have met it.
  Routine<> TakeDish(Ref<SceneObject> dish);
  Routine<> PutDish(Ref<SceneObject> dish, Vector3 place);
  SceneObject& Hands() { return figure->ObjectAt("dish"); }

 private:
  Routine<> WatchSpeed();
  void PutOnSneakers();

  Ref<Figure> figure;
  Ref<NavigationAgent> agent;
  std::vector<Ref<SceneObject>> sneakers;  // while they hurry; with the dust at their heels
};
