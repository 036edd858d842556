// A prize on the way to a bench's next star. A parcel stands for several: a tap shows them.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

class GiftBubbleButton : public Component {
 public:
  void Init(bool clickable, int benchLevel);  // of the prizes; 0: there is nothing to show
  void SetIcon(SpriteRef sprite, const std::string& text = "");
  void OnClick();

  Ref<Picture> icon;
  Ref<Text> count;
  FIELDS(icon, count)
  OPERATIONS(OnClick)

 private:
  int _benchLevel = 0;
};
