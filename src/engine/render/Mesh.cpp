#include "engine/render/Mesh.h"

#include <cstring>
#include <string_view>
#include <unordered_map>

#include "engine/render/MeshCard.h"

Mesh::Mesh() = default;
Mesh::~Mesh() = default;

std::shared_ptr<const Mesh> MeshDraft::Finish() const {
  static_assert(sizeof(MeshVertex) == 24, "compared by their bytes");
  auto mesh = std::make_shared<Mesh>();
  std::unordered_map<std::string_view, uint32_t> known;
  std::vector<uint32_t> places(vertices.size());
  for (size_t i = 0; i < vertices.size(); ++i) {
    std::string_view bytes(reinterpret_cast<const char*>(&vertices[i]), sizeof(MeshVertex));
    auto [entry, isNew] = known.try_emplace(bytes, uint32_t(mesh->vertices.size()));
    if (isNew) mesh->vertices.push_back(vertices[i]);
    places[i] = entry->second;
  }
  for (auto& vertex : mesh->vertices) mesh->bounds.Add(vertex.position);
  for (auto* list : {&casting, &others})
    for (uint32_t index : *list) mesh->indices.push_back(places[index]);
  mesh->shadowIndices = casting.size();
  return mesh;
}
