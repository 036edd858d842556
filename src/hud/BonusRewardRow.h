// A small prize: its picture, and how many.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

class BonusRewardRow : public Component {
 public:
  void Init(SpriteRef sprite, const std::string& count) {
    icon->SetSprite(std::move(sprite));
    countText->SetText(count);
  }

  Ref<Picture> icon;
  Ref<Text> countText;
  FIELDS(icon, countText)
};
