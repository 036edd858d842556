#include "engine/render/canvas/CanvasTriangles.h"

#include <algorithm>

void CanvasTriangles::Clear() {
  vertices.clear();
  indices.clear();
  batches.clear();
}

CanvasVertex* CanvasTriangles::AddShape(int count, unsigned texture, const CanvasVertex& corner) {
  if (batches.empty() || batches.back().texture != texture)
    batches.push_back({texture, int(indices.size()), 0});
  batches.back().count += (count - 2) * 3;
  auto first = uint32_t(vertices.size());
  size_t at = indices.size();
  indices.resize(at + size_t(count - 2) * 3);
  for (uint32_t i = 2; i < uint32_t(count); ++i) {
    indices[at++] = first;
    indices[at++] = first + i - 1;
    indices[at++] = first + i;
  }
  vertices.resize(first + size_t(count), corner);
  return &vertices[first];
}

void CanvasTriangles::Add(const CanvasTriangles& more, float alpha) {
  auto firstVertex = uint32_t(vertices.size());
  for (CanvasVertex vertex : more.vertices) {
    for (uint8_t& part : vertex.colour) part = uint8_t(float(part) * alpha + .5f);
    vertices.push_back(vertex);
  }
  for (CanvasBatch batch : more.batches) {
    if (batches.empty() || batches.back().texture != batch.texture)
      batches.push_back({batch.texture, int(indices.size()), 0});
    batches.back().count += batch.count;
    for (int i = batch.first; i < batch.first + batch.count; ++i)
      indices.push_back(firstVertex + more.indices[size_t(i)]);
  }
}

Rectangle CanvasTriangles::Bounds() const {
  if (vertices.empty()) return {};
  Vector2 low = vertices[0].at, high = low;
  for (auto& vertex : vertices) {
    low = {std::min(low.x, vertex.at.x), std::min(low.y, vertex.at.y)};
    high = {std::max(high.x, vertex.at.x), std::max(high.y, vertex.at.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}
