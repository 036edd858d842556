#include "hud/bubbles/UpgradeBubbleWidgetsController.h"

#include <algorithm>

#include "game/clothes/EquipmentHelper.h"
#include "hud/HudWindows.h"

COMPONENT(UpgradeBubbleWidgetsController)

static int RevenueOf(const EquipmentUserDataElement* item) {
  return EquipmentHelper::GetRevenue(item->lvl, item->grade);
}

void UpgradeBubbleWidgetsController::Init(bool isRight) {
  _rightWidgetsContainer->SetActive(isRight);
  _leftWidgetsContainer->SetActive(!isRight);
  auto worn = EquipmentUserStorage::Get().GetEquippedSlots();
  std::ranges::sort(worn, std::greater(), RevenueOf);
  auto& widgets = isRight ? _rightWidgets : _leftWidgets;
  for (size_t i = 0; i < widgets.size(); ++i) {
    widgets[i]->Owner().SetActive(i < worn.size());
    if (i < worn.size())
      widgets[i]->InitWithItem(*worn[i], [item = worn[i]] { EquipmentWindows::Get().ShowInfo(*item); });
  }
}
