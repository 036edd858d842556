// Draws the world: Begin, then Draw for each thing, then Render for each camera. Equal meshes are drawn
// together, one material serves all, and one shadow map follows the camera's view. What never moves casts its
// shadows into a map of its own, which is drawn anew only when the view has moved.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Model.h"

class RenderTexture;

struct WorldView {
  Camera camera;
  Light light;
  Colour background{0, 0, 0, 0};
  bool shadows = true;
  RenderTexture* target = nullptr;  // null: the window
  Rectangle covered{};              // in pixels: what is there will be drawn over
};

class WorldRenderer {
 public:
  WorldRenderer();
  WorldRenderer(const WorldRenderer&) = delete;
  ~WorldRenderer();

  void Begin();  // a new frame, with nothing in it yet
  void Draw(const ModelInstance& thing);
  void Render(const WorldView& view);

 private:
  // As the shader reads them.
  struct DrawnPart {
    std::array<float, 12> place;  // the three rows of the transform
    std::array<uint32_t, Mesh::kSlots> colours;
    std::array<uint8_t, 4> look;  // grey, glow, opacity, soft edges
  };
  struct Thing {
    Vector3 centre;
    float radius;
    size_t first, last;  // parts
    DrawnKind kind;
  };
  struct Programs;
  struct ShadowView;

  ShadowView FindShadowView(const WorldView& view) const;
  void CollectBatches(const WorldView& view, const ShadowView& shadow);
  void DrawShadows(const ShadowView& shadow) const;
  void DrawStillShadows(const ShadowView& shadow) const;
  void SetUniforms(const WorldView& view, const ShadowView& shadow) const;
  void DrawWorld() const;
  void DrawBatches(DrawnKind kind, bool onlyCasting = false) const;
  void DrawBatch(const Mesh& mesh, const Mesh::Batch& batch, size_t indices) const;

  std::unique_ptr<Programs> programs;
  std::vector<Thing> things;
  std::vector<DrawnPart> parts, sorted;
  std::vector<const Mesh*> partMeshes;  // of the parts, in the same order
  std::vector<const Mesh*> drawnMeshes;
  std::vector<const Thing*> seen;
  std::vector<Transform> places;
};
