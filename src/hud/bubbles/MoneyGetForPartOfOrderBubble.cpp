#include "hud/bubbles/MoneyGetForPartOfOrderBubble.h"

#include "engine/animation/Animator.h"
#include "game/base/Currency.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "sound/SoundsManager.h"

COMPONENT(MoneyGetForPartOfOrderBubble)

void MoneyGetForPartOfOrderBubble::Init(Vector3 position, SpriteRef sprite, double amount, bool playSilent) {
  Follow(position, 0);
  count->SetText(Currency::ToString(amount, 0));
  currncyIcon->SetSprite(std::move(sprite));
  Owner().SetActive(true);
  Animator::Of(Owner()).SetTrigger("Open");
  if (!playSilent) SoundsManager::Get().PlayOneShotFX(AudioClips::GIVE_ORDER);
}

void MoneyGetForPartOfOrderBubble::OnAnimationEnd() {
  BubbleLayerController::Get()->ReturnMoneyGetBubble(*this);
}
