// The friendly hand: its fingertip taps on an element until somebody hides it. While something else covers
// the element, the hand is away.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/FollowsWorld.h"

class Tutorial2dArrow : public FollowsWorld {
 public:
  static Tutorial2dArrow* TapOn(Element& track);  // from where it covers least
  // From above. The offsets count from the middle of the upper edge, upwards and to the right.
  static Tutorial2dArrow* CreateArrow(Element& track, int verticalOffset, int horizontalOffset);
  void Hide() { Owner().Destroy(); }

  Element* Target() const { return _track.Get(); }
  Vector2 Fingertip() const;  // on the canvas
  void SetPosition() override;

  Ref<Element> canvasGroup;
  FIELDS(canvasGroup)

 private:
  Vector2 FindWay() const;

  Ref<Element> _track;
  Vector2 offset;
  bool choosesWay = false;
  Vector2 way{0, 1};  // the finger points down
};
