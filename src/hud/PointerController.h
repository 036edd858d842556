// While something in the level wants a tap out of sight, a pointer at the screen's edge shows up or down to
// it. A tap on the pointer goes there.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Picture.h"
#include "hud/bubbles/BaseBubble.h"

// A bubble that can be pointed at.
class PointerTracker : public BaseBubble {
 public:
  virtual double Weight() const = 0;  // of several, the greatest is shown
  virtual std::string Icon() const = 0;
  virtual Vector3 MovingClickPoint() const = 0;  // where the camera goes, in the world
};

class PointerController : public FollowsWorld, public Published<PointerController> {
 public:
  void RegisterTracker(PointerTracker& tracker);
  void UnregisterTracker(PointerTracker& tracker);

  void SetPosition() override;
  void Click();

  Ref<Element> topPoint, bottomPoint;  // so high it stands
  Ref<Element> pointerView, arrow;
  Ref<Picture> img;
  FIELDS(topPoint, bottomPoint, pointerView, arrow, img)
  OPERATIONS(Click)

 private:
  PointerTracker* FindTracker();
  void PointTo(Vector2 target);

  std::vector<Ref<PointerTracker>> trackers;
  Ref<PointerTracker> shown;
};
