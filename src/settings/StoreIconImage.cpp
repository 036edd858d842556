#include "settings/StoreIconImage.h"

COMPONENT(StoreIconImage)

void StoreIconImage::OnCreate() {
  storeImage->SetSprite(googlePlaySprite);
  storeImage->tint = googlePlaySpriteColor;
}
