#include "engine/render/MergeModels.h"

#include <map>

static void AddPart(MeshDraft& draft, const ModelInstance& thing, size_t index) {
  const ModelPart& part = thing.GetModel()->parts[index];
  if (!part.mesh) return;
  Transform place = thing.PlaceOf(int(index));
  auto first = uint32_t(draft.vertices.size());
  for (MeshVertex vertex : part.mesh->vertices) {
    vertex.position = place * vertex.position;
    vertex.normal =
        PackNormal(place.Normal({float(vertex.normal[0]), float(vertex.normal[1]), float(vertex.normal[2])}));
    if (vertex.slot) {
      uint32_t own = thing.PackedColour(part.slots[size_t(vertex.slot - 1)]);
      for (size_t i = 0; i < 3; ++i)
        vertex.colour[i] = uint8_t(std::min(255u, vertex.colour[i] * (own >> (8 * i) & 255) / 128));
      vertex.slot = 0;
    }
    vertex.glow = std::max(vertex.glow, uint8_t(std::lround(thing.glow * 255)));
    draft.vertices.push_back(vertex);
  }
  for (size_t i = 0; i < part.mesh->indices.size(); ++i) {
    bool casts = i < part.mesh->shadowIndices && thing.castsShadow;
    (casts ? draft.casting : draft.others).push_back(first + part.mesh->indices[i]);
  }
}

std::vector<ModelInstance> MergeModels(const std::vector<ModelInstance>& things, float squareSize) {
  std::map<std::pair<int, int>, MeshDraft> squares;
  for (auto& thing : things) {
    Bounds bounds = thing.WorldBounds();
    if (bounds.IsEmpty()) continue;
    Vector3 square = bounds.Centre() * (1 / squareSize);
    // The ground under everything would make its square as large as the world.
    bool isHuge = std::max(bounds.Size().x, bounds.Size().z) > 2 * squareSize;
    auto key =
        isHuge ? std::pair(INT32_MAX, 0) : std::pair(int(std::floor(square.x)), int(std::floor(square.z)));
    for (size_t i = 0; i < thing.GetModel()->parts.size(); ++i) AddPart(squares[key], thing, i);
  }
  std::vector<ModelInstance> merged;
  for (auto& [square, draft] : squares) {
    auto model = std::make_shared<Model>();
    model->name = "merged";
    model->slots.push_back({"tint", Colour{}});
    model->rest.emplace_back();
    model->parts.push_back({"", -1, {}, draft.Finish(), {}});
    model->bounds = model->parts[0].mesh->bounds;
    merged.emplace_back(std::move(model)).isStill = true;
  }
  return merged;
}
