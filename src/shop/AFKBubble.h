#pragma once
#include "engine/objects/Component.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/relics/RelicStorage.h"

// A relic that betters what is earned while the player is away; grey as long as he hasn't got it.
class AFKBubble : public Component {
 public:
  void OnCreate() override;

  FIELDS(_relicType, _icon, background, _relicText)
  OPERATIONS(OnButtonClick)

 private:
  void Refresh();
  void OnButtonClick();

  RelicType _relicType{};
  Ref<Picture> _icon, background;
  Ref<Text> _relicText;
};
