// A model is a tree of parts that can be moved against each other; each part has a mesh or is only a point to
// hold on to. A ModelInstance is one such model somewhere in the world: a plain value that its owner changes
// at will and hands to the WorldRenderer in every frame.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/render/Mesh.h"

// Where a part stands against its parent.
struct PartPlace {
  Vector3 at;
  Quaternion turn;
  Vector3 scale{1, 1, 1};

  friend PartPlace Mix(const PartPlace& from, const PartPlace& to, float share);
};

// Moves some of a model's parts; the others stay as they are.
struct Pose {
  std::string name;
  std::vector<std::pair<int, PartPlace>> parts;
};

struct ModelPart {
  std::string name;                           // empty for the root, which is always the first part
  int parent = -1;                            // stands before its children
  Transform frame;                            // in the parent; the part's place counts from here
  std::shared_ptr<const Mesh> mesh;           // or none
  std::array<uint8_t, Mesh::kSlots> slots{};  // which of the model's slots colour the mesh
};

struct ModelSlot {
  std::string name;
  Colour colour;  // if the instance gives none
};

struct Model {
  std::string name;
  std::vector<ModelPart> parts;
  std::vector<ModelSlot> slots;  // the first is "tint"
  std::vector<PartPlace> rest;   // of the parts
  std::vector<Pose> poses;
  Bounds bounds;    // at rest
  float scale = 1;  // the world's length of 1 in its file

  bool HasSlot(std::string_view name) const;
  int FindPart(std::string_view name) const;  // -1 if there is none
  const Pose* FindPose(std::string_view name) const;
};

class ModelInstance {
 public:
  ModelInstance() = default;
  explicit ModelInstance(std::shared_ptr<const Model> model);

  Transform place;
  std::vector<PartPlace> parts;  // move and turn them at will
  float grey = 0;                // 1 has no colour left
  float glow = 0;                // 1 ignores all light
  float opacity = 1;             // below 1 what is behind shines through
  bool hasSoftEdges = false;     // of a cloud: it fades where it turns away from the viewer
  bool castsShadow = true;
  bool isStill = false;  // never moves nor changes, which saves drawing its shadow again

  const std::shared_ptr<const Model>& GetModel() const { return model; }
  void SetColour(std::string_view slot, Colour colour);  // of a slot that the model lacks: nothing happens
  uint32_t PackedColour(int slot) const { return colours[size_t(slot)]; }

  // Brings the parts of a pose there, or a share of the way. An unknown pose is logged.
  void Take(std::string_view pose, float share = 1);
  void Take(const Pose& pose, float share = 1);
  void Rest() { parts = model->rest; }

  Transform PlaceOf(int part) const;  // in the world
  Bounds WorldBounds() const { return model ? model->bounds.Moved(place) : Bounds{}; }

 private:
  std::shared_ptr<const Model> model;
  std::vector<uint32_t> colours;  // of the model's slots
};

uint32_t PackColour(Colour colour);
