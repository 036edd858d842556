#include "hud/bubbles/ClientBubble.h"

#include "engine/animation/Animator.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"
#include "level/people/Customer.h"
#include "sound/SoundsManager.h"

COMPONENT(ClientBubble)

void ClientBubble::Show(Customer& customer) {
  if (auto* bubble = BubbleLayerController::Make<ClientBubble>()) bubble->Init(customer);
}

void ClientBubble::Init(Customer& guest) {
  customer = &guest;
  ElementOf(*this).isTouchable = false;  // fingers reach what lies behind
  auto& order = *guest.myOrder;
  Follow(guest.Owner(), 220, guest.PlaceForBubble());
  myWish->SetSprite(order.bench->GetSpritePath());
  _hotIcon->SetActive(order.showHot);
  countGO->SetActive(order.count > 0);  // else the guest takes all there is
  if (order.count > 0) UpdateCount();
  LevelNews::Get().customerServed.Subscribe(this, [this](Customer& served) {
    if (customer.Get() == &served) Owner().Destroy();
  });
  LevelNews::Get().dishSold.Subscribe(this, [this](const Order& dish) {
    if (dish.customer == customer) UpdateCount();
  });
  Animator::Of(Owner()).SetTrigger("Open");
  SoundsManager::Get().PlayOneShotFX(AudioClips::CLIENTBUBBLE);
}

void ClientBubble::UpdateCount() {
  int left = customer->myOrder->count;
  if (left < 1) return Owner().Destroy();
  count->SetText(std::to_string(left));
}
