#include "hud/bubbles/UpgradeBubbleWidget.h"

#include "game/clothes/EquipmentHelper.h"

COMPONENT(UpgradeBubbleWidget)

void UpgradeBubbleWidget::InitWithItem(const EquipmentUserDataElement& item,
                                       std::function<void()> onClickAction) {
  _onClickAction = std::move(onClickAction);
  icon->SetSprite(EquipmentHelper::GetEquipmentIcon(item.id, item.grade));
  background->tint = EquipmentHelper::GetEquipmentBackgroundColor(item.grade);
  bonus->SetText("+" + std::to_string(EquipmentHelper::GetRevenue(item.lvl, item.grade)) + "%");
}
