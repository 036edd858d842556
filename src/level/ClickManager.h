// What fingers do to the level: they tap things, and scroll the camera along the restaurant. It glides on and
// comes softly to its ends. Others can send it to a place:
//
//   co_await ClickManager::Get()->TryMoveCameraToObject(bench);
#pragma once
#include "engine/animation/Tween.h"
#include "engine/input/Touches.h"
#include "engine/objects/Scene.h"
#include "level/LevelPlan.h"

class Element;

class ClickManager : public Component, public Published<ClickManager> {
 public:
  bool Disabled = false;  // fingers do nothing to the level, and the camera stays

  // How the camera glides on after a finger has let it go. Lengths are the world's.
  float InertionTime = 0.9f;    // seconds until it stands
  float DeltaStop = 5;          // so long before an end it begins to slow down,
  float MinBoundForce = 0.05f;  // to this share at the end itself
  float MaxSpeed = 1.3f;        // in a sixtieth of a second

  void Follow(const LevelPlan::Camera& limits);
  Vector3 Middle() const { return {0, 0, position}; }  // of the screen, on the floor

  // Flies until the middle of the screen shows that place, or one of the ends is reached. Whoever scrolls
  // takes over; for those who wait, the flight is over then too.
  Tween TryMoveCameraToObject(Vector3 place) { return Disabled ? Tween() : ShowPlace(place); }
  Tween TryMoveCameraToObject(const SceneObject& object) {
    return TryMoveCameraToObject(object.WorldPosition());
  }
  Tween ShowPlace(Vector3 place);  // the same, also while it is disabled
  void StopAutoMove() { flight.Stop(); }
  bool HasScrolledSince(double time) const { return scrolledAt >= time; }  // the player, by Time::Now
  // Scrolls back a little if the element, which hangs over something in the level, is too high on the screen.
  void TryMoveCameraByBubble(Element& bubble);

  // Between the HUD's parts at the top of the screen and its quests and hints above the dock.
  static bool IsSeen(Vector3 place);

  // Where people come to the restaurant's street: further away if a wide screen would show them appear.
  static Spot OutOfSight(Spot spot);

  void OnCreate() override;
  void OnFrame() override;

 private:
  void Hear(const Touch& touch);
  void Press();
  void Pull(float way);
  void TakeFinger();
  void MeasureSpeed(float seconds);
  void Glide(float seconds);
  void FindEnds();
  Tween FlyTo(float place);
  Routine<> MakeRoomFor(Ref<Element> bubble);

  LevelPlan::Camera limits;
  float position = 0;         // of the floor in the middle of the screen, along z
  float least = 0, most = 0;  // its ends
  float speed = 0, glideLeft = 0;
  Tween flight;
  float flightEnd = 0;

  bool isHeld = false;
  bool isTap = false;  // so far: the finger has stayed where it is, and not for long
  double pressedAt = 0, scrolledAt = -1;
  float pulled = 0;          // where the finger wants the level, though that may be beyond an end
  float positionBefore = 0;  // in the last frame
};
