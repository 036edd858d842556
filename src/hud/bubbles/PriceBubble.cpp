#include "hud/bubbles/PriceBubble.h"

#include "hud/bubbles/BubbleLayerController.h"
#include "level/LevelNews.h"
#include "level/Order.h"
#include "level/tables/Tips.h"

COMPONENT(PriceBubble)

void PriceBubble::Show(const Order& order, SpriteRef icon) {
  auto* bubble = order.dish ? BubbleLayerController::Make<PriceBubble>() : nullptr;
  if (!bubble) return;
  bubble->Init(*order.dish, Currency(CurrencyType::Soft, order.price), true, true, std::move(icon));
  LevelNews::Get().dishSold.Subscribe(bubble, [bubble](const Order& sold) {
    if (sold.dish == bubble->target) bubble->Owner().Destroy();
  });
}

void PriceBubble::Show(Tips& tips) {
  auto* bubble = BubbleLayerController::Make<PriceBubble>();
  if (!bubble) return;
  bubble->Init(tips.Owner(), tips.MyCurrency(), false, false);
  tips.grown.Subscribe(bubble, [bubble](double value) { bubble->AddCurrency(value); });
}

void PriceBubble::Init(SceneObject& thing, const Currency& value, bool showOnTop, bool needShowIcon,
                       SpriteRef spriteOverride) {
  Follow(thing, showOnTop ? 80 : -40);
  auto& layout = ElementOf(*this).ChangeLayout();
  layout.pivot = {.5f, showOnTop ? 1.f : 0.f};  // not over the face of who carries it
  moneyIcon->SetActive(needShowIcon);
  if (spriteOverride) icon->SetSprite(std::move(spriteOverride));
  SetPrice(value);
}

void PriceBubble::AddCurrency(double value) { SetPrice(_price + value); }
void PriceBubble::SetPrice(const Currency& price) {
  _price = price;
  text->SetText(_price.ToString());
}

void PriceBubble::SetPosition() {
  ElementOf(*this).alpha = target && target->IsActiveInTree() ? 1 : 0;
  BaseBubble::SetPosition();
  if (!Owner().IsBeingDestroyed() && ElementOf(*this).alpha > 0) KeepApart();
}

// Cooks who wait side by side hold their dishes at one height: the later price stands above the earlier one.
void PriceBubble::KeepApart() {
  auto& mine = ElementOf(*this);
  for (auto* sibling : Owner().Parent()->Children()) {
    if (sibling == &mine) return;
    auto* other = sibling->IsActive() ? sibling->Find<PriceBubble>() : nullptr;
    if (!other || ElementOf(*other).alpha <= 0) continue;
    auto& theirs = ElementOf(*other);
    Vector2 apart = mine.Place() - theirs.Place();
    bool isCovered = apart.x < theirs.Size().x && -apart.x < mine.Size().x && apart.y < theirs.Size().y &&
                     -apart.y < mine.Size().y;
    if (isCovered) mine.PutAt({mine.Place().x, theirs.Place().y - mine.Size().y});
  }
}
