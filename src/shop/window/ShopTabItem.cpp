#include "shop/window/ShopTabItem.h"

#include "data/tables/ColorStorage.h"
#include "data/tables/Localization.h"
#include "data/tables/ShopTabDataStorage.h"
#include "engine/animation/Animator.h"

COMPONENT(ShopTabItem)

void ShopTabItem::Init(const ShopTabData& shopTab) {
  text->SetText(Utility::Translate(shopTab.title));
  back->tint = ColorStorage::Get().GetColorById(shopTab.textColorId);
}

void ShopTabItem::AnimateAttention() { Animator::Of(Owner()).SetTrigger("Attention"); }
