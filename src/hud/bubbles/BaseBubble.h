// What hangs over a thing in the level, or over a place there. It goes when that thing goes. A bubble is a
// class with a template of its name, and its static Show makes one:
//
//   void SleepBubble::Show(Worker& worker) {
//     if (auto* bubble = BubbleLayerController::Make<SleepBubble>()) bubble->Follow(worker.Owner(), 160);
//   }
//
// It listens to LevelNews by itself: nobody has to keep it, count with it or free it. What makes bubbles of a
// kind appear is a line in BubbleLayerController::OnCreate.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/FollowsWorld.h"

class BaseBubble : public FollowsWorld {
 public:
  // The height is seen: it counts in canvas units.
  void Follow(SceneObject& thing, float height, Vector3 pointOfThing = {});
  void Follow(Vector3 placeInWorld, float height);

  // Once a frame, after all movement. Bubbles that keep away from something override it.
  void SetPosition() override;

 private:
  bool followsThing = false;
};
