#include "shop/window/ShopTabItem.h"

#include "engine/animation/Animator.h"
#include "game/shop/ShopTabDataStorage.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"

COMPONENT(ShopTabItem)

void ShopTabItem::Init(const ShopTabData& shopTab) {
  text->SetText(Utility::Translate(shopTab.title));
  back->tint = ColorStorage::Get().GetColorById(shopTab.textColorId);
}

void ShopTabItem::AnimateAttention() { Animator::Of(Owner()).SetTrigger("Attention"); }
