// Pictures of models, for the places where the interface shows a thing of the world. Described by words:
//
//   chest box=coral pose=open turn=24 view=0,.9,2.6
//   restaurant dish=dishPizza onMap view=0,.8,3.4
//
// `turn` is in degrees; `view` is the middle of what is shown and the length of its sides, in the model's own
// units; `onMap` shows it as the things of the maps. All else fills the model's slots.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Image.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/ModelReference.h"
#include "engine/render/WorldRenderer.h"

inline constexpr float kMapPitch = 55;

struct ModelPicture {
  ModelReference thing;
  float turn = 0;
  Vector2 middle;
  float length = 0;  // 0: as much as the model needs
  bool isOnMap = false;

  static ModelPicture Parse(const std::string& words);
};

class ModelPictures {
 public:
  // The models are those of all files "models/….json".
  explicit ModelPictures(const std::map<std::string, std::string>& sources);
  ~ModelPictures();

  bool Knows(const std::string& model) const;
  // The descriptions of all models that the text mentions, and of what they are built from.
  std::string TextsBehind(const std::string& text) const;
  ModelInstance Make(const ModelReference& thing) { return thing.Make(library); }
  const Light& UsualLight() const { return library.UsualLight(); }
  float Scale() const { return library.Scale(); }

  // Empty (and logged) where there is no OpenGL.
  Image Draw(const ModelPicture& picture, int pixels);
  // As large as the camera's screen.
  Image Render(const std::vector<ModelInstance>& things, WorldView view, int samples = 4);

 private:
  struct Descriptions;
  std::unique_ptr<Descriptions> descriptions;
  ModelLibrary library;
  std::unique_ptr<GraphicsDevice> device;
  std::unique_ptr<WorldRenderer> renderer;
};
