#include "engine/render/canvas/DistanceImage.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/base/Geometry.h"

namespace {

// The point of the edge that is nearest to a pixel at the shape's border.
struct EdgePoint {
  Vector2 at, inwards;
};

// How far a pixel's centre lies outside of a straight edge that covers this share of the pixel.
float DistanceTo(float coverage, Vector2 inwards) {
  float x = std::abs(inwards.x), y = std::abs(inwards.y);
  if (x < y) std::swap(x, y);
  float corner = y / x / 2;  // the share that is covered when the edge reaches the next corner
  if (coverage < corner) return (x + y) / 2 - std::sqrt(2 * x * y * coverage);
  if (coverage < 1 - corner) return (.5f - coverage) * x;
  return -(x + y) / 2 + std::sqrt(2 * x * y * (1 - coverage));
}

class DistanceField {
 public:
  DistanceField(std::span<const uint8_t> coverage, int innerWidth, int innerHeight, int spread)
      : width(innerWidth + 2 * spread), height(innerHeight + 2 * spread), spread(spread) {
    shares.resize(size_t(width) * height);
    for (int y = 0; y < innerHeight; ++y)
      std::copy_n(&coverage[size_t(y) * innerWidth], innerWidth,
                  &shares[size_t(y + spread) * width + spread]);
    nearest.assign(shares.size(), -1);
    FindEdge();
    Sweep();
  }

  Image ToImage() const {
    Image image(width, height);
    for (size_t i = 0; i < shares.size(); ++i) {
      if (nearest[i] < 0) continue;
      const auto& [at, inwards] = edges[nearest[i]];
      // The edge goes on for half a pixel on both sides of its point.
      Vector2 from = PixelAt(int(i)) - at;
      float across = from.x * inwards.x + from.y * inwards.y;
      float along = std::max(0.f, std::abs(from.x * inwards.y - from.y * inwards.x) - .5f);
      float distance = std::sqrt(across * across + along * along);
      bool isInside = distance < .5f ? across > 0 : shares[i] > 127;
      float share = .5f + (isInside ? distance : -distance) / float(2 * spread);
      image.pixels[i * 4 + 3] = uint8_t(std::clamp(share, 0.f, 1.f) * 255 + .5f);
    }
    return image;
  }

 private:
  static float SquareOf(Vector2 v) { return v.x * v.x + v.y * v.y; }
  Vector2 PixelAt(int i) const { return {float(i % width), float(i / width)}; }

  void FindEdge() {
    for (int y = 1; y + 1 < height; ++y)
      for (int x = 1; x + 1 < width; ++x) {
        const uint8_t* at = &shares[size_t(y) * width + x];
        int left = at[-1], right = at[1], above = at[-width], below = at[width];
        // An edge may run exactly between a full and an empty pixel; the full one has it then.
        bool isEdge = (*at > 0 && *at < 255) || (*at == 255 && std::min({left, right, above, below}) == 0);
        if (!isEdge) continue;
        auto slope = [&](int side, int across) {
          return float(at[side + across] - at[-side + across] + at[side - across] - at[-side - across]) +
                 1.414f * float(at[side] - at[-side]);
        };
        Vector2 inwards{slope(1, width), slope(width, 1)};
        float length = inwards.Length();
        if (length == 0) continue;
        inwards = inwards * (1 / length);
        nearest[size_t(y) * width + x] = int(edges.size());
        Vector2 pixel{float(x), float(y)};
        edges.push_back({pixel + inwards * DistanceTo(float(*at) / 255, inwards), inwards});
      }
  }

  // A pixel's nearest edge point is, almost always, that of one of its neighbours: two sweeps hand them on.
  void Sweep() {
    for (int y = 1; y + 1 < height; ++y) {
      for (int x = 1; x + 1 < width; ++x) Ask(x, y, {-1, -width - 1, -width, -width + 1});
      for (int x = width - 2; x > 0; --x) Ask(x, y, {1});
    }
    for (int y = height - 2; y > 0; --y) {
      for (int x = width - 2; x > 0; --x) Ask(x, y, {1, width - 1, width, width + 1});
      for (int x = 1; x + 1 < width; ++x) Ask(x, y, {-1});
    }
  }
  void Ask(int x, int y, std::initializer_list<int> neighbours) {
    int i = y * width + x, best = nearest[i];
    Vector2 pixel{float(x), float(y)};
    float least = best < 0 ? INFINITY : SquareOf(edges[best].at - pixel);
    for (int neighbour : neighbours) {
      int edge = nearest[i + neighbour];
      if (edge < 0 || edge == best) continue;
      float square = SquareOf(edges[edge].at - pixel);
      if (square < least) least = square, best = edge;
    }
    nearest[i] = best;
  }

  int width, height, spread;
  std::vector<uint8_t> shares;  // of each pixel that is covered
  std::vector<int> nearest;     // of the edge points, for each pixel; -1: none known
  std::vector<EdgePoint> edges;
};

}  // namespace

Image MakeDistanceImage(std::span<const uint8_t> coverage, int width, int height, int spread) {
  return DistanceField(coverage, width, height, spread).ToImage();
}
