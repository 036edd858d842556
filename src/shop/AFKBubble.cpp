#include "shop/AFKBubble.h"

#include "equipment/relics/RelicWindow.h"
#include "game/relics/RelicHelper.h"
#include "game/relics/Relics.h"
#include "ui/WindowController.h"

COMPONENT(AFKBubble)

void AFKBubble::OnCreate() {
  WindowController::Get().OnWindowHide.Subscribe(this, [this](BaseWindow&) { Refresh(); });
  Refresh();
}

void AFKBubble::Refresh() {
  auto* relic = RelicStorage::Get().GetRelicByType(_relicType);
  bool isShown = relic && RelicLessons::Get().NeedShowRelicFooter();
  Owner().SetActive(isShown);
  if (!isShown) return;
  bool isOwned = RelicHelper::GetValue(_relicType) >= 0;
  _icon->SetSprite(relic->icon);
  _icon->material = background->material = isOwned ? Material::Plain : Material::Grey;
  std::string sign = _relicType == RelicType::AFKTimeUpgrade ? "+" : "";
  _relicText->SetText(isOwned ? sign + RelicHelper::GetRelicValueText(*relic) : "");
}

void AFKBubble::OnButtonClick() {
  auto& relic = *RelicStorage::Get().GetRelicByType(_relicType);
  RelicWindow::ShowWithOpenedRelic(WindowPriority::FromClick, relic).Forget();
}
