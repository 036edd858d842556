// Keeps an element that fills the screen away from camera holes and round corners.
#pragma once
#include "engine/ui/Element.h"

class SafeArea : public Component {
 public:
  bool reachesDown = false;  // it stands on the area's lower edge instead, and its back goes on below
  FIELDS(reachesDown)

  void OnCreate() override;
  void OnLateFrame() override;

 private:
  void Apply();

  Layout written;                // by the template
  std::array<float, 4> known{};  // what is outside, at the left, top, right and bottom
};
