// A dish was paid: the amount rises beside it and fades. There are many, so each is used again and again.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "hud/bubbles/BaseBubble.h"

class MoneyGetForPartOfOrderBubble : public BaseBubble {
 public:
  void Init(Vector3 position, SpriteRef sprite, double amount, bool playSilent);
  void OnAnimationEnd();

  Ref<Picture> currncyIcon;
  Ref<Text> count;
  FIELDS(currncyIcon, count)
  OPERATIONS(OnAnimationEnd)
};
