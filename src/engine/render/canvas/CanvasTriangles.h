// What a canvas hands to the graphics card.
#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Geometry.h"

struct CanvasVertex {
  Vector2 at;  // pixels from the top left
  Vector2 uv;
  std::array<uint8_t, 4> colour;  // multiplied by alpha
  uint8_t page;                   // times 4, plus how often the picture is halved
  uint8_t grey;
  uint8_t edge, slope;  // slope 0: a picture; else the edge and twice the steepness of a distance picture
};
struct CanvasBatch {
  unsigned texture;  // 0: the atlas
  int first, count;  // of the indices
};

struct CanvasTriangles {
  std::vector<CanvasVertex> vertices;
  std::vector<uint32_t> indices;
  std::vector<CanvasBatch> batches;

  void Clear();
  // Corners of one convex shape; the caller puts them in their places.
  CanvasVertex* AddShape(int count, unsigned texture, const CanvasVertex& corner);
  void Add(const CanvasTriangles& more, float alpha);
  Rectangle Bounds() const;
};
