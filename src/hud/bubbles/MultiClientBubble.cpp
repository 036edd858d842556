#include "hud/bubbles/MultiClientBubble.h"

#include "engine/animation/Animator.h"
#include "engine/ui/ScreenRoot.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"
#include "level/moving/CarCustomer.h"
#include "sound/SoundsManager.h"

COMPONENT(MultiClientBubble)

void MultiClientBubble::Show(CarCustomer& car) {
  if (auto* bubble = BubbleLayerController::Make<MultiClientBubble>()) bubble->Init(car);
}

void MultiClientBubble::Init(CarCustomer& waiting) {
  car = &waiting;
  ElementOf(*this).isTouchable = false;  // fingers reach what lies behind
  Follow(waiting.Owner(), 130);
  for (size_t i = 0; i < waiting.orders.size() && i < bubles.size(); ++i) {
    bubles[i]->Img->SetSprite(waiting.orders[i].bench->GetSpritePath());
    _hotIcons[i]->SetActive(waiting.orders[i].showHot);
  }
  UpdateCount();
  LevelNews::Get().dishSold.Subscribe(this, [this](const Order& dish) {
    if (dish.customer == car) UpdateCount();
  });
  Animator::Of(Owner()).SetTrigger("Open");
  SoundsManager::Get().PlayOneShotFX(AudioClips::CLIENTBUBBLE);
}

void MultiClientBubble::UpdateCount() {
  if (car->IsServed()) return Owner().Destroy();
  for (size_t i = 0; i < bubles.size(); ++i) {
    int left = i < car->orders.size() ? car->orders[i].count : 0;
    bubles[i]->Owner().SetActive(left > 0);
    bubles[i]->Txt->SetText(std::to_string(left));
  }
}

void MultiClientBubble::SetPosition() {
  if (target) {
    float there = ScreenRoot::Get().PointOver(target->World() * point).x;
    float half = ElementOf(*this).Size().x / 2, width = ScreenRoot::Get().Size().x;
    shift.x = std::clamp(there, half, std::max(half, width - half)) - there;
  }
  BaseBubble::SetPosition();
}
