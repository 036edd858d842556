// A level at work, as a player may see it: scenery, furniture, cooks, guests and a waiter with a dish.
#pragma once
#include <string>

#include "engine/base/Image.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/WorldRenderer.h"

std::string ReadContent(const std::string& path);  // of a file below content/
void LoadModels(ModelLibrary& library);            // all of content/models/

// With the environment variable PICTURES tests save there what they draw.
void KeepPicture(const Image& image, const std::string& name);

struct LevelPicture {
  LevelPicture(ModelLibrary& library, const std::string& level, Vector2 screen);

  void Draw(WorldRenderer& renderer) const;

  std::vector<ModelInstance> scenery, things;
  WorldView view;
};
