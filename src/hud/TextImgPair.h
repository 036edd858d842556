#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

// A picture with its text, such as a dish and how many of it. Whoever shows several has a list of them.
class TextImgPair : public Component {
 public:
  Ref<Picture> Img;
  Ref<Text> Txt;
  FIELDS(Img, Txt)
};
