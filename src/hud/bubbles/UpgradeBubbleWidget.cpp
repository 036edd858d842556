#include "hud/bubbles/UpgradeBubbleWidget.h"

#include "game/base/Currency.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/rewards/SOStorages.h"
#include "game/texts/Localization.h"

COMPONENT(UpgradeBubbleWidget)

void UpgradeBubbleWidget::InitWithItem(const EquipmentUserDataElement& item,
                                       std::function<void()> onClickAction) {
  _onClickAction = std::move(onClickAction);
  icon->SetSprite(EquipmentHelper::GetEquipmentIcon(item.id, item.grade));
  background->tint = EquipmentHelper::GetEquipmentBackgroundColor(item.grade);
  bonus->SetText("+" + std::to_string(EquipmentHelper::GetRevenue(item.lvl, item.grade)) + "%");
  pinIcon->Owner().SetActive(false);
}

static std::string BonusText(int managerId, double coefficient) {
  constexpr int GET_LOCAL = 283;
  bool isHired = MainProgressEventManagerController::GetManagerLevel(managerId) > 0;
  if (!isHired) return Utility::Translate(GET_LOCAL);
  return coefficient > 1 ? "+" + Currency::ToString((coefficient - 1) * 100, 0) + "%" : "";
}

void UpgradeBubbleWidget::InitWithManager(int managerId, double coefficient,
                                          std::function<void()> onClickAction) {
  _onClickAction = std::move(onClickAction);
  auto& views = SOStorages::Get()->progressEventManagerViewStorage;
  if (auto* view = views.GetById(managerId)) icon->SetSprite(view->smallIcon);
  auto rareness = ProgressEventManagerStorage::Get().GetById(managerId).rareType;
  if (auto* colours = views.GetColorByRare(rareness)) background->tint = colours->backgroundColor;
  auto text = BonusText(managerId, coefficient);
  bonus->SetText(text);
  auto pin = PinOf(managerId);
  pinIcon->Owner().SetActive(pin != nullptr);
  pinIcon->SetSprite(pin);
}

SpriteRef UpgradeBubbleWidget::PinOf(int managerId) const {
  using enum MainProgressEventManagerController::Step;
  auto step = MainProgressEventManagerController::AffordableStep(managerId);
  return step == Automate ? pinAutomateSprite : step == Upgrade ? pinUpgradeSprite : nullptr;
}
