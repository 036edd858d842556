#include "equipment/clothes/WearTabs.h"

#include "game/clothes/EquipmentUserStorage.h"
#include "sound/SoundsManager.h"

COMPONENT(WearTabButton)
COMPONENT(WearTabsController)

void WearTabButton::OnCreate() {
  button->clicked.Subscribe(this, [this] {
    OnButtonClicked.Raise();
    SoundsManager::Get().PlayOneShotUI(AudioClips::TAB_SELECTION);
  });
}

void WearTabButton::SetSelectedState(bool isSelected) {
  selectedState->SetActive(isSelected);
  unselectedState->SetActive(!isSelected);
}

int& WearTabsController::OpenTabIndex() {
  struct Opened {
    int index = 0;
  };
  return Run::Get<Opened>().index;
}

void WearTabsController::OnCreate() {
  for (int index = 0; auto& tab : wearTabButtons)
    tab->OnButtonClicked.Subscribe(this, [this, i = index++] { OnButtonClick(i); });
  OnButtonClick(OpenTabIndex());
}

void WearTabsController::OnButtonClick(int tabIndex) {
  selected = tabIndex;
  for (int index = 0; auto& tab : wearTabButtons) tab->SetSelectedState(index++ == tabIndex);
  OnTabButtonClicked.Raise(tabIndex);
}

void WearTabsController::SetPins(const std::vector<std::vector<EquipmentUserDataElement*>>& items) {
  for (size_t i = 0; i < wearTabButtons.size() && i < items.size(); ++i) {
    wearTabButtons[i]->SetPinActive(
        std::ranges::any_of(items[i], [](auto* item) { return item->IsTheBest() || item->CanUpgrade(); }));
  }
}
