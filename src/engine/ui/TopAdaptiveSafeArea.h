#pragma once
#include "engine/ui/Element.h"

// Keeps a panel that fills the screen below the camera hole and above the lower edge's cut-outs, each where
// it is asked to. Screens without a hole get a margin of their own at the top.
class TopAdaptiveSafeArea : public Component {
 public:
  Ref<Element> safeAreaPanel;
  bool isCheckTop = false, isCheckBottom = false;
  int minTopOffset = 0;  // in pixels
  FIELDS(safeAreaPanel, isCheckTop, isCheckBottom, minTopOffset)

  void OnCreate() override { OnLateFrame(); }
  void OnLateFrame() override;

 private:
  Vector2 kept{-1, -1};  // free at the top and at the bottom
};
