#include "engine/render/canvas/AtlasUpload.h"

#include <algorithm>
#include <atomic>
#include <mutex>

#include "engine/render/canvas/SpriteAtlas.h"
#include "engine/tasks/Background.h"

namespace {

Image WithMargin(const Image& image, int width, int height) {
  Image framed(width, height);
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

// One of two neighbours' successors at half the size: sharper than their average, but never beyond them.
uint8_t Halve(int before, int a, int b, int after) {
  return uint8_t(std::clamp((9 * (a + b) - before - after + 8) / 16, std::min(a, b), std::max(a, b)));
}

Image Halve(const Image& image) {
  Image low(image.width, image.height / 2), half(image.width / 2, image.height / 2);
  for (int y = 0; y < low.height; ++y) {
    const uint8_t *a = image.At(0, 2 * y), *b = image.At(0, 2 * y + 1);
    const uint8_t* before = y > 0 ? image.At(0, 2 * y - 1) : a;
    const uint8_t* after = y + 1 < low.height ? image.At(0, 2 * y + 2) : b;
    uint8_t* to = low.At(0, y);
    for (int i = 0; i < image.width * 4; ++i) to[i] = Halve(before[i], a[i], b[i], after[i]);
  }
  for (int y = 0; y < half.height; ++y)
    for (int x = 0; x < half.width; ++x) {
      const uint8_t* a = low.At(2 * x, y);
      int before = x > 0 ? -4 : 0, after = x + 1 < half.width ? 8 : 4;
      uint8_t* to = half.At(x, y);
      for (int i = 0; i < 4; ++i) to[i] = Halve(a[before + i], a[i], a[4 + i], a[after + i]);
      for (int i = 0; i < 3; ++i) to[i] = std::min(to[i], to[3]);  // colours stay multiplied by alpha
    }
  return half;
}

// Large pictures wait for one another: what the next frame needs isn't held up behind them.
Workers& WorkersFor(int levels) {
  static Workers largeOnes(1);
  return levels == 1 ? largeOnes : Workers::Shared();
}

}  // namespace

struct AtlasUpload::Work {
  int width, height, count;
  std::function<Image()> make;
  std::once_flag once;
  std::vector<Image> levels;
  std::atomic<bool> isDone = false;

  void Do() {
    std::call_once(once, [this] {
      levels.push_back(WithMargin(std::exchange(make, {})(), width, height));
      while (int(levels.size()) < count) levels.push_back(Halve(levels.back()));
      isDone = true;
    });
  }
};

AtlasUpload::AtlasUpload(int page, int x, int y, int width, int height, int levels,
                         std::function<Image()> make)
    : page(page), x(x), y(y), work(std::make_shared<Work>(width, height, levels, std::move(make))) {
  WorkersFor(levels).Run([work = work] { work->Do(); });
}

bool AtlasUpload::IsReady() const { return work->isDone; }

const std::vector<Image>& AtlasUpload::Levels() const {
  work->Do();
  return work->levels;
}
