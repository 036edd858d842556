#pragma once
#include "engine/ui/Text.h"
#include "game/texts/Localization.h"

// One language in the settings' list.
class LangButton : public Component {
 public:
  void OnEnable() override;
  FIELDS(lang, langName, activeColor, inactiveColor)
  OPERATIONS(OnClick)

 private:
  void OnClick();

  Languages lang{};
  Ref<Text> langName;
  Colour activeColor, inactiveColor;
};
