// One of a row of stars: unlit, or lit in one of the colours.
#pragma once
#include "engine/objects/SceneObject.h"
#include "engine/ui/Picture.h"

class Star : public Component {
 public:
  void Init(bool isActive, int starColor);  // colours count from 1; beyond the last it stays the last

  Ref<Picture> img;
  std::vector<SpriteRef> starSprites;  // the first is unlit
  FIELDS(img, starSprites)
};
