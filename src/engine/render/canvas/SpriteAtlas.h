// All pictures that the canvas draws, brought together on a few large pages when they are first used, so that
// one draw call shows them all. Knows no OpenGL: CanvasRenderer fetches what is new.
#pragma once
#include <concepts>
#include <memory>
#include <utility>
#include <vector>

#include "engine/content/Sprite.h"
#include "engine/render/canvas/AtlasPacker.h"
#include "engine/render/canvas/AtlasUpload.h"

// Where a picture stands in the atlas. Its owner keeps it; when the owner is gone, the room is used again.
struct AtlasPlace {
  int page = -1;  // -1: must be brought in again
  int x = 0, y = 0, width = 0, height = 0;
  int size = 0;                          // which of the picture's sizes it has
  int levels = 1;                        // on the graphics card
  bool isComing = false;                 // a worker still makes it
  std::shared_ptr<AtlasPlace> larger{};  // on its way; this one is drawn until then
  AtlasPacker::Spot spot{};
  unsigned usedAt = 0;  // the last frame that drew it
};

class SpriteAtlas {
 public:
  static constexpr int kPageSize = 2048, kMostPages = 6;
  // Each is half as large as the one before, so that icons stay smooth when they shrink. Large pictures have
  // only the first: the others would take longer than all the rest of a window's opening.
  static constexpr int kLevels = 4, kLargePicture = 600;
  // Clear pixels between pictures, at least one at each level.
  static constexpr int kMargin = 1 << (kLevels - 1);

  explicit SpriteAtlas(int mostPages = kMostPages);
  ~SpriteAtlas();

  // In the running game a large picture appears some frames later rather than hold one up.
  bool letsLargeOnesComeLate = false;

  // Brings the picture in if it isn't there in that size or a larger one, and marks it as used. False: it
  // can't be drawn in this frame.
  bool Bring(std::shared_ptr<AtlasPlace>& place, const ImageSizes& picture, int size = 0);
  // A picture that a worker is still to make.
  struct Draft {
    int width = 0, height = 0;
    std::function<Image()> make{};
  };
  template <std::invocable Begin>  // returns the draft; called only when it is needed
  bool Bring(std::shared_ptr<AtlasPlace>& place, Begin&& begin) {
    return Use(place) || Insert(place, begin());
  }
  AtlasPlace& White() const { return *white; }  // one plain area

  std::vector<AtlasUpload> TakeUploads();  // what came in since the last call
  int PageCount() const { return int(pages.size()); }
  void EndFrame();

 private:
  bool Use(const std::shared_ptr<AtlasPlace>& place) const;
  bool Insert(std::shared_ptr<AtlasPlace>& place, Draft draft);
  bool FindRoom(AtlasPlace& place, int width, int height);
  template <class Keeps>
  void Evict(Keeps keeps);
  void DropPages();

  int mostPages;
  unsigned frame = 1;
  bool isScattered = false;  // what is in sight leaves only small gaps
  unsigned packedAt = 0;     // the frame that packed all anew
  bool isFull = false;       // and said so
  std::vector<AtlasPacker> pages;
  std::vector<std::shared_ptr<AtlasPlace>> places;
  std::vector<AtlasUpload> uploads;
  struct Coming {
    std::shared_ptr<AtlasPlace> place;
    AtlasUpload upload;
  };
  std::vector<Coming> coming;
  std::shared_ptr<AtlasPlace> white;
};
