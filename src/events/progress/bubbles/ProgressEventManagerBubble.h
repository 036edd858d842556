// Over a manager: what he could do next, to take over his station or to learn, and whether the player can
// pay it. It goes when he has learned everything, and makes room for the bubble of his station.
#pragma once
#include "engine/ui/Picture.h"
#include "hud/bubbles/BaseBubble.h"

class ProgressEventManagerView;

class ProgressEventManagerBubble : public BaseBubble {
 public:
  static void Show(ProgressEventManagerView& manager);

  void OnFrame() override;
  void OnClick();

  Ref<Picture> backgroundImage, iconImage;
  Colour availableColor, notAvailableColor;
  SpriteRef autoSprite, upgradeSprite;
  FIELDS(backgroundImage, iconImage, availableColor, notAvailableColor, autoSprite, upgradeSprite)
  OPERATIONS(OnClick)

 private:
  Ref<ProgressEventManagerView> manager;
};
