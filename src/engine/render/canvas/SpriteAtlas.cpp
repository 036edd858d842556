#include "engine/render/canvas/SpriteAtlas.h"

#include <algorithm>

#include "engine/base/Log.h"

static constexpr unsigned kPatience = 100;  // frames: packing anew takes time

// Places begin at multiples of the margin, so that the smaller levels never mix two pictures.
static int RoundUp(int length) {
  return (length + SpriteAtlas::kMargin - 1) / SpriteAtlas::kMargin * SpriteAtlas::kMargin;
}

SpriteAtlas::SpriteAtlas(int mostPages) : mostPages(mostPages) {
  Image area(8, 8);
  area.pixels.assign(area.pixels.size(), 255);
  Bring(white, area);
}

SpriteAtlas::~SpriteAtlas() {
  for (auto& place : places) place->page = -1;
}

static Image WithMargin(const Image& image, const AtlasPacker::Spot& spot) {
  Image framed(spot.width, spot.height);
  for (int y = 0; y < image.height; ++y) {
    const uint8_t* from = image.At(0, y);
    uint8_t* to = framed.At(SpriteAtlas::kMargin, y + SpriteAtlas::kMargin);
    for (int x = 0; x < image.width; ++x, from += 4, to += 4) {
      int alpha = from[3];
      for (int i = 0; i < 3; ++i) to[i] = uint8_t((from[i] * alpha + 127) / 255);
      to[3] = uint8_t(alpha);
    }
  }
  return framed;
}

bool SpriteAtlas::Insert(std::shared_ptr<AtlasPlace>& place, const Image& image) {
  if (image.IsEmpty()) return false;
  if (!place) place = std::make_shared<AtlasPlace>();
  if (!FindRoom(*place, RoundUp(image.width + kMargin), RoundUp(image.height + kMargin))) return false;
  place->x = place->spot.x + kMargin;
  place->y = place->spot.y + kMargin;
  place->usedAt = frame;
  places.push_back(place);
  uploads.push_back({place->page, place->spot.x, place->spot.y, WithMargin(image, place->spot)});
  return true;
}

bool SpriteAtlas::FindRoom(AtlasPlace& place, int width, int height) {
  auto search = [&] {
    for (size_t i = 0; i < pages.size(); ++i)
      if (auto spot = pages[i].Take(width, height)) {
        place.page = int(i);
        place.spot = *spot;
        return true;
      }
    return false;
  };
  if (std::max(width, height) <= kPageSize - kMargin) {
    if (search()) return true;
    Evict([&](auto& kept) { return kept->usedAt == frame || kept.use_count() > 1; });
    if (search()) return true;
    if (int(pages.size()) < mostPages)
      pages.emplace_back(kPageSize - kMargin);  // the last pixels stay clear
    else
      Evict([&](auto& kept) { return kept->usedAt == frame; });
    if (search()) return true;
    if (packedAt == 0 || frame > packedAt + kPatience) {
      isScattered = true;
      return false;
    }
  }
  if (!std::exchange(isFull, true))
    Log::Warning("No room in the atlas for a picture of {} x {}", width, height);
  return false;
}

// A picture that found no room in the frame before comes in when all are packed anew.
void SpriteAtlas::EndFrame() {
  ++frame;
  if (!std::exchange(isScattered, false)) return;
  packedAt = frame;
  Evict([](auto&) { return false; });
}

template <class Keeps>
void SpriteAtlas::Evict(Keeps keeps) {
  std::erase_if(places, [&](const std::shared_ptr<AtlasPlace>& place) {
    if (place == white || keeps(place)) return false;
    pages[place->page].Free(place->spot);
    place->page = -1;
    return true;
  });
}
