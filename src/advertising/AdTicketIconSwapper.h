// The icon of what the player pays with: an advertisement, a ticket, or the subscription.
#pragma once
#include "engine/objects/SceneObject.h"
#include "engine/ui/Picture.h"

class AdTicketIconSwapper : public Component {
 public:
  Ref<Picture> img;
  SpriteRef adSprite, ticketSprite;
  SpriteRef adSkipSprite;  // may be missing
  FIELDS(img, adSprite, ticketSprite, adSkipSprite)

  void OnFrame() override;
};
