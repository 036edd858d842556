// A picture of the interface. Lengths are in canvas units; the image may have more pixels than that.
#pragma once
#include <memory>

#include "engine/base/Geometry.h"
#include "engine/base/Image.h"
#include "engine/content/ContentFile.h"

struct Sprite {
  struct Edges {
    float left = 0, top = 0, right = 0, bottom = 0;
  };

  Image image;
  Vector2 size;
  Edges slice;            // these edges keep their size when the sprite is stretched
  Edges bleed;            // art outside the element's own rectangle
  Edges inner;            // where the content of a frame lies
  bool isTiled = false;   // the middle repeats a whole number of times across instead of stretching
  bool isTinted = false;  // grey art, to be multiplied by a colour

  // What a renderer made of the image; it goes with the sprite.
  mutable std::shared_ptr<void> texture;

  static std::shared_ptr<const Sprite> Read(const ContentFile& file);
};
