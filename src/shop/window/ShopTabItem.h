// The heading of a part of the shop.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct ShopTabData;

class ShopTabItem : public Component {
 public:
  void Init(const ShopTabData& shopTab);
  void AnimateAttention();  // the player was led here
  FIELDS(text, back)

 private:
  Ref<Text> text;
  Ref<Picture> back;
};
