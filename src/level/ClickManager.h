// What fingers do to the level: they tap things, and scroll the camera along the restaurant. It glides on and
// comes softly to its ends. Others can send it to a place:
//
//   co_await ClickManager::Get()->TryMoveCameraToObject(bench);
#pragma once
#include "engine/animation/Tween.h"
#include "engine/input/Touches.h"
#include "engine/objects/Scene.h"
#include "engine/ui/ScrollMotion.h"
#include "level/LevelPlan.h"

class Element;

class ClickManager : public Component, public Published<ClickManager> {
 public:
  bool Disabled = false;  // fingers do nothing to the level, and the camera stays

  void Follow(const LevelPlan::Camera& limits);

  // Flies until the middle of the screen shows that place, or one of the ends is reached. Whoever scrolls
  // takes over; for those who wait, the flight is over then too.
  Tween TryMoveCameraToObject(Vector3 place);
  Tween TryMoveCameraToObject(const SceneObject& object) {
    return TryMoveCameraToObject(object.WorldPosition());
  }
  void StopAutoMove() { flight.Stop(); }
  // Scrolls back a little if the element, which hangs over something in the level, is too high on the screen.
  void TryMoveCameraByBubble(Element& bubble);

  void OnCreate() override;
  void OnFrame() override;

 private:
  void Hear(const Touch& touch);
  void Press();
  void Pull(float way);
  void TakeFinger();
  void MeasureSpeed(float seconds);
  void FindEnds();
  Tween FlyTo(float position);
  Routine<> MakeRoomFor(Ref<Element> bubble);

  LevelPlan::Camera limits;
  ScrollMotion motion;  // along the floor, in canvas units
  Tween flight;

  bool isHeld = false;
  bool isTap = false;  // so far: the finger has stayed where it is, and not for long
  double pressedAt = 0;
  float pulled = 0;        // where the finger wants the level; beyond its ends it gives way less and less
  float pulledBefore = 0;  // the same in the last frame
};
