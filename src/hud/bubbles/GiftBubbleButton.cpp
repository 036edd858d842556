#include "hud/bubbles/GiftBubbleButton.h"

#include "hud/bubbles/BenchGiftBubble.h"
#include "hud/bubbles/BenchUpgradeBubble.h"

COMPONENT(GiftBubbleButton)

void GiftBubbleButton::Init(bool clickable, int benchLevel) {
  ElementOf(*this).isInteractable = clickable;
  _benchLevel = benchLevel;
}

void GiftBubbleButton::SetIcon(SpriteRef sprite, const std::string& text) {
  icon->SetSprite(std::move(sprite));
  count->SetText(text);
}

void GiftBubbleButton::OnClick() {
  auto* bubble = Owner().FindAbove<BenchUpgradeBubble>();
  if (_benchLevel == 0 || !bubble) return;
  if (auto* gifts = bubble->GetGiftBubble()) gifts->Init(ElementOf(*this), _benchLevel);
}
