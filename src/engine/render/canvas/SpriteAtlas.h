// All pictures that the canvas draws, brought together on a few large pages when they are first used, so that
// one draw call shows them all. Knows no OpenGL: CanvasRenderer fetches what is new.
#pragma once
#include <concepts>
#include <memory>
#include <utility>
#include <vector>

#include "engine/content/Sprite.h"
#include "engine/render/canvas/AtlasPacker.h"

// Where a picture stands in the atlas. Its owner keeps it; when the owner is gone, the room is used again.
struct AtlasPlace {
  int page = -1;  // -1: must be brought in again
  int x = 0, y = 0;
  AtlasPacker::Spot spot{};
  unsigned usedAt = 0;  // the last frame that drew it
};

class SpriteAtlas {
 public:
  static constexpr int kPageSize = 2048, kMostPages = 6;
  static constexpr int kLevels = 4;  // each half as large as the one before, so that small icons stay smooth
  static constexpr int kMargin =
      1 << (kLevels - 1);  // clear pixels between pictures, at least one at each level

  explicit SpriteAtlas(int mostPages = kMostPages);
  ~SpriteAtlas();

  // Brings the picture in if it isn't there, and marks it as used. False: no room left in this frame.
  bool Bring(std::shared_ptr<AtlasPlace>& place, const Image& image) {
    return Bring(place, [&]() -> const Image& { return image; });
  }
  template <std::invocable Paint>  // returns the image; called only when it is needed
  bool Bring(std::shared_ptr<AtlasPlace>& place, Paint&& paint) {
    if (place && place->page >= 0) {
      place->usedAt = frame;
      return true;
    }
    return Insert(place, paint());
  }
  AtlasPlace& White() const { return *white; }  // one plain area

  // What came in since the last call. The image has its margin, its colours are multiplied by alpha.
  struct Upload {
    int page, x, y;
    Image image;
  };
  std::vector<Upload> TakeUploads() { return std::exchange(uploads, {}); }
  int PageCount() const { return int(pages.size()); }
  void EndFrame();

 private:
  bool Insert(std::shared_ptr<AtlasPlace>& place, const Image& image);
  bool FindRoom(AtlasPlace& place, int width, int height);
  template <class Keeps>
  void Evict(Keeps keeps);

  int mostPages;
  unsigned frame = 1;
  bool isScattered = false;  // what is in sight leaves only small gaps
  unsigned packedAt = 0;     // the frame that packed all anew
  bool isFull = false;       // and said so
  std::vector<AtlasPacker> pages;
  std::vector<std::shared_ptr<AtlasPlace>> places;
  std::vector<Upload> uploads;
  std::shared_ptr<AtlasPlace> white;
};
