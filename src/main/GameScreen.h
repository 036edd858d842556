// Draws each frame of the running game: the level first, the interface over it.
#pragma once
#include <string>

#include "engine/render/GraphicsDevice.h"
#include "engine/render/WorldRenderer.h"
#include "engine/render/canvas/CanvasRenderer.h"

class GameScreen {
 public:
  explicit GameScreen(GraphicsDevice& device) : device(device) {}

  void Fit();   // before the layout: the window may have changed its size
  void Draw();  // when all stands in its place
  void SaveNextFrame(std::string pictureFile) { file = std::move(pictureFile); }

 private:
  GraphicsDevice& device;
  WorldRenderer world;
  CanvasRenderer canvas;
  std::string file;
};
