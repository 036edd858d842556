#include "shop/moneybox/UpgradeMoneyBoxWidget.h"

#include "engine/ui/Templates.h"
#include "game/money/TokenUserStorage.h"
#include "shop/MoneyBoxController.h"
#include "shop/ShopController.h"

COMPONENT(UpgradeMoneyBoxWidget)

UpgradeMoneyBoxWidget* UpgradeMoneyBoxWidget::ShowIn(Element& container) {
  auto& boxes = MoneyBoxController::Get();
  if (!ShopController::Get().CheckSlotActivation(boxes.GetCurrentLevelConfig().slotId)) return nullptr;
  return Templates::Get().Create<UpgradeMoneyBoxWidget>(boxes.GetUpgradeWindowWidgetPath(), container);
}

void UpgradeMoneyBoxWidget::OnCreate() {
  animator->SetTrigger("Open");
  MoneyBoxController::Get().Tokens().countReactive.Subscribe(
      this, [this](int) { animator->SetBool("IsFull", MoneyBoxController::Get().CanBePurchased()); });
}

void UpgradeMoneyBoxWidget::OpenClick() {
  MoneyBoxController::Get().ShowWindow(true, WindowPriority::FromClick);
}
