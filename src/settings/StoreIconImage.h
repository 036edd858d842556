#pragma once
#include "engine/objects/SceneObject.h"
#include "engine/ui/Picture.h"

// The badge of the platform's game service, which keeps the player's account.
class StoreIconImage : public Component {
 public:
  void OnCreate() override;
  FIELDS(storeImage, googlePlaySprite, googlePlaySpriteColor, appStoreSprite, appStoreSpriteColor)

 private:
  Ref<Picture> storeImage;
  SpriteRef googlePlaySprite, appStoreSprite;
  Colour googlePlaySpriteColor, appStoreSpriteColor;
};
