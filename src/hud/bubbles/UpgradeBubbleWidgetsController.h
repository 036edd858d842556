// The column beside a bench's bubble, on the side where there is room: what the player wears, the best first.
// A progress event's station has its managers there.
#pragma once
#include "hud/bubbles/UpgradeBubbleWidget.h"

class Bench;

class UpgradeBubbleWidgetsController : public Component {
 public:
  void Init(bool isRight, const Bench& bench);

  Ref<Element> _rightWidgetsContainer, _leftWidgetsContainer;
  std::vector<Ref<UpgradeBubbleWidget>> _rightWidgets, _leftWidgets;
  FIELDS(_rightWidgetsContainer, _leftWidgetsContainer, _rightWidgets, _leftWidgets)

 private:
  using Widgets = std::vector<Ref<UpgradeBubbleWidget>>;
  static void ShowClothes(const Widgets& widgets);
  Routine<> ShowManagers(const Widgets& widgets, int stationsManager);

  RoutineHandle showing;
};
