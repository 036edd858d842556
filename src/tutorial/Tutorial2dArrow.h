// The friendly hand: its fingertip taps on an element until somebody hides it. While something else covers
// the element, the hand is away.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/FollowsWorld.h"

class Tutorial2dArrow : public FollowsWorld {
 public:
  static Tutorial2dArrow* TapOn(Element& track);  // comes from below if it can: names stand above
  // From above. The offsets count from the middle of the upper edge, upwards and to the right.
  static Tutorial2dArrow* CreateArrow(Element& track, int verticalOffset, int horizontalOffset);
  void Hide() { Owner().Destroy(); }

  Element* Target() const { return _track.Get(); }
  Vector2 Fingertip() const;  // on the canvas
  void SetPosition() override;

  Ref<Element> canvasGroup;
  FIELDS(canvasGroup)

 private:
  Ref<Element> _track;
  Vector2 offset;
  bool isBelow = false;
};
