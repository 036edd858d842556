#include "engine/render/canvas/SpriteAtlas.h"

#include <algorithm>

#include "engine/base/Log.h"

static constexpr unsigned kPatience = 100;  // frames: packing anew takes time
static constexpr unsigned kMemory = 60;     // frames: what is out of sight for longer makes room for others
static constexpr unsigned kRest = 600;      // frames: the next window may need another page again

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

bool SpriteAtlas::Use(const std::shared_ptr<AtlasPlace>& place) const {
  if (!place || place->page < 0) return false;
  place->usedAt = frame;
  return true;
}

bool SpriteAtlas::Bring(std::shared_ptr<AtlasPlace>& place, const ImageSizes& picture, int size) {
  if (place && Use(place->larger) && !place->larger->isComing) place = place->larger;
  bool isHere = Use(place), isDrawable = isHere && !place->isComing;
  if (picture.IsEmpty() || (isHere && place->size <= size)) return isDrawable;
  if (isHere && place->larger && place->larger->page >= 0 && place->larger->size <= size) return isDrawable;
  std::shared_ptr<AtlasPlace> larger;  // the smaller one stays a while: this frame may have drawn it
  if (!Insert(larger, {picture.Width(size), picture.Height(size), [=] { return picture.Read(size); }}))
    return isDrawable;
  larger->size = size;
  larger->isComing = letsLargeOnesComeLate && larger->levels == 1;
  if (larger->isComing) {
    coming.push_back({larger, std::move(uploads.back())});
    uploads.pop_back();
  }
  auto& next = larger->isComing && isDrawable ? place->larger : place;
  next = std::move(larger);
  return !place->isComing;
}

std::vector<AtlasUpload> SpriteAtlas::TakeUploads() {
  std::erase_if(coming, [](Coming& late) { return late.place->page < 0; });
  // One in a frame: the graphics card takes its time for each.
  auto ready = std::ranges::find_if(coming, [](Coming& late) { return late.upload.IsReady(); });
  if (ready != coming.end()) {
    uploads.push_back(std::move(ready->upload));
    ready->place->isComing = false;
    coming.erase(ready);
  }
  return std::exchange(uploads, {});
}

bool SpriteAtlas::Insert(std::shared_ptr<AtlasPlace>& place, Draft draft) {
  auto& [width, height, make] = draft;
  if (width <= 0 || height <= 0) return false;
  if (!place) place = std::make_shared<AtlasPlace>();
  if (!FindRoom(*place, RoundUp(width + kMargin), RoundUp(height + kMargin))) return false;
  auto& spot = place->spot;
  place->x = spot.x + kMargin;
  place->y = spot.y + kMargin;
  place->width = width;
  place->height = height;
  place->levels = std::max(width, height) > kLargePicture ? 1 : kLevels;
  place->usedAt = frame;
  places.push_back(place);
  // The next pictures' margins end this one, and older pictures may have left their pixels there.
  uploads.emplace_back(place->page, spot.x, spot.y, spot.width + kMargin, spot.height + kMargin,
                       place->levels, std::move(make));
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
    Evict([&](auto& kept) {
      return kept->usedAt == frame || (kept.use_count() > 1 && frame - kept->usedAt < kMemory);
    });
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
  if (++frame % kPatience == 0) DropPages();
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

// Gives back the pages that only windows needed: what was drawn lately comes in anew, and fills the others at
// most by half. A large picture among it would vanish until a worker has made it again.
void SpriteAtlas::DropPages() {
  constexpr int kHalfPage = kPageSize * kPageSize / 2;
  int area = 0;
  for (auto& place : places) {
    if (frame - place->usedAt >= kRest) continue;
    if (place->levels == 1) return;
    area += place->spot.width * place->spot.height;
  }
  const size_t needed = size_t(1 + area / kHalfPage);
  if (needed >= pages.size()) return;
  Evict([](auto&) { return false; });
  pages.erase(pages.begin() + int(needed), pages.end());
}
