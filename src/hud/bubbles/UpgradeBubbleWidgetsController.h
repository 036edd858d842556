// The column beside a bench's bubble, on the side where there is room: what the player wears, the best first.
#pragma once
#include "hud/bubbles/UpgradeBubbleWidget.h"

class UpgradeBubbleWidgetsController : public Component {
 public:
  void Init(bool isRight);

  Ref<Element> _rightWidgetsContainer, _leftWidgetsContainer;
  std::vector<Ref<UpgradeBubbleWidget>> _rightWidgets, _leftWidgets;
  FIELDS(_rightWidgetsContainer, _leftWidgetsContainer, _rightWidgets, _leftWidgets)
};
