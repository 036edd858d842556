#pragma once
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// Short news with one button.
class OkInfoWindow : public GameWindow<OkInfoWindow> {
 public:
  static Task<> ShowAsync(int infoLocalizationKey, WindowPriority priority);
  static Task<> ShowUntilRead(int infoLocalizationKey);  // at once; ends when the player has closed it
  FIELDS(infoText)

 private:
  void PreInit() override;

  Ref<Text> infoText;
  int _infoLocalizationKey = 0;
};
