// Triangles with baked colours. A mesh needs no OpenGL until it is drawn.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Geometry.h"

struct MeshVertex {
  Vector3 position;
  std::array<int16_t, 3> normal;  // 32767 is 1
  int16_t slot;  // 0: the colour below; 1 to 4: the drawn thing's own colour, times the one below
  std::array<uint8_t, 3> colour;  // for slots 128 is 1, so that they can also become lighter
  uint8_t glow;                   // how much it ignores light
};

enum class DrawnKind {
  Still,    // casts a shadow that never moves
  Casting,  // a shadow
  Unshaded,
  Clear,  // what is behind shines through
};

class Mesh {
 public:
  static constexpr int kSlots = 4;

  std::vector<MeshVertex> vertices;
  std::vector<uint32_t> indices;  // three a triangle, anticlockwise from outside
  size_t shadowIndices = 0;       // those up to here cast a shadow
  Bounds bounds;

  Mesh();
  Mesh(const Mesh&) = delete;
  ~Mesh();

  // How often a frame draws it, and from where on in the frame's list.
  struct Batch {
    int count = 0, first = 0;
  };
  // Its copy on the graphics card, which the renderer makes when it first draws the mesh.
  struct Card;
  mutable std::unique_ptr<Card> card;
};

// Triangles that are still being collected.
struct MeshDraft {
  std::vector<MeshVertex> vertices;
  std::vector<uint32_t> casting, others;  // indices of triangles with and without a shadow

  std::shared_ptr<const Mesh> Finish() const;  // equal vertices become one
};

inline std::array<int16_t, 3> PackNormal(Vector3 normal) {
  normal = normal.Normalized() * 32767;
  return {int16_t(normal.x), int16_t(normal.y), int16_t(normal.z)};
}
