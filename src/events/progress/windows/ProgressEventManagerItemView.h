#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Text.h"
#include "game/events/progress/ProgressEventManagerStorage.h"

// The card of a manager among all of them. A pin tells what the player can pay for him now.
class ProgressEventManagerItemView : public Component {
 public:
  void Configure(const ProgressEventManagerConfig& manager);
  const ProgressEventManagerConfig& Config() const { return *config; }

  FIELDS(outlineImage, backgroundImage, iconImage, specializationImage, cardIcon, lockImage, pinIcon,
         fillImage, descriptionText, levelText, progressText, maxText, progressSliderGo, upgradePinSprite,
         automatePinSprite, outlineLockColor, backgroundLockColor, activeAlpha, nonActiveAlpha)
  OPERATIONS(OnClick)

 private:
  void Refresh();
  void ShowProgress();
  void ShowPin();
  void OnClick();

  const ProgressEventManagerConfig* config = nullptr;

  Ref<Picture> outlineImage, backgroundImage, iconImage, specializationImage, cardIcon, lockImage, pinIcon;
  Ref<Bar> fillImage;  // his cards for the next level
  Ref<Text> descriptionText, levelText, progressText, maxText;
  Ref<Element> progressSliderGo;
  SpriteRef upgradePinSprite, automatePinSprite;
  Colour outlineLockColor, backgroundLockColor;  // while he isn't hired
  float activeAlpha = 1, nonActiveAlpha = 0.8f;  // of his picture
};
