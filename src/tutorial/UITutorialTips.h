// What the gull says about something flat: above it, or below, and always on the screen.
#pragma once
#include "engine/ui/FollowsWorld.h"
#include "engine/ui/Text.h"

class UITutorialTips : public FollowsWorld {
 public:
  void Init(Element& pinnedObject, int locale, bool isBottomArrow, int verticalOffset);
  void Hide() { Owner().SetActive(false); }
  void SetPosition() override;

  Ref<Element> bottomTriangle, topTriangle, _myRect;
  Ref<Text> myText;
  FIELDS(bottomTriangle, topTriangle, _myRect, myText)

 private:
  Ref<Element> _pinnedObject;
  bool _isBottomArrow = true;  // it stands above
  int _verticalOffset = 0;     // further away
};
