// A picture of the UI and how it is drawn at any size. Lengths are canvas units, whatever the image's pixels.
#pragma once
#include <memory>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/ImageSizes.h"
#include "engine/content/ContentFile.h"

struct AtlasPlace;

struct Edges {
  float left = 0, top = 0, right = 0, bottom = 0;

  friend bool operator==(const Edges&, const Edges&) = default;
};

struct Sprite {
  // A ring or disc that shows a fraction, drawn over the picture clockwise from the top.
  struct Arc {
    Vector2 centre;
    float inner = 0, outer = 0;  // radii
  };

  std::string name{};  // "gem-stone"
  ImageSizes image{};
  Vector2 size{};      // its natural size
  Edges slice{};       // these edges keep their size when the sprite is stretched
  Edges bleed{};       // art outside of the box it is drawn in, such as a shadow
  Edges solid{};       // within these nothing shines through; none: something may
  bool tileX = false;  // the middle repeats a whole number of times instead of stretching
  Arc arc{};

  bool IsSliced() const { return slice != Edges{}; }

  static std::shared_ptr<const Sprite> Read(const ContentFile& file);

  mutable std::shared_ptr<AtlasPlace> place{};  // kept by the atlas
};
using SpriteRef = std::shared_ptr<const Sprite>;

class Archive;
void Map(Archive& archive, SpriteRef& sprite);  // by its address; empty is none
