// Chooses the place on the body whose clothes are listed.
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "hud/buttons/ShowBadge.h"

class WearTabButton : public Component {
 public:
  Event<> OnButtonClicked;

  void SetSelectedState(bool isSelected);
  void SetPinActive(bool isShown) { ShowBadge(*pin, isShown); }

  void OnCreate() override;
  FIELDS(button, selectedState, unselectedState, pin)

 private:
  Ref<Button> button;
  Ref<Element> selectedState, unselectedState, pin;
};

class WearTabsController : public Component {
 public:
  Event<int> OnTabButtonClicked;

  static int& OpenTabIndex();  // chosen when the window opens; the tutorial changes it
  int SelectedTabIndex() const { return selected; }
  void OnButtonClick(int tabIndex);
  // Marks a tab where something can be merged, or is better than what is worn.
  void SetPins(const std::vector<std::vector<struct EquipmentUserDataElement*>>& items);

  void OnCreate() override;
  FIELDS(wearTabButtons)

 private:
  std::vector<Ref<WearTabButton>> wearTabButtons;
  int selected = 0;
};
