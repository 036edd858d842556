// A sector of the wheel, pointing up. Its line and pin stand at its right border.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct WheelOfFortuneElementData;

class WheelOfFortuneElement : public Component {
 public:
  void Init(const WheelOfFortuneElementData& data, float sectorAngle);
  void SetActive(bool isActive);  // below the pointer
  Element& Line() const { return *_line; }

  FIELDS(_sliceLeft, _sliceRight, _icon, _bonus, _activeCircle, _inactiveCircle, _line)

 private:
  Ref<Picture> _sliceLeft, _sliceRight, _icon;
  Ref<Text> _bonus;
  Ref<Element> _activeCircle, _inactiveCircle, _line;
};
