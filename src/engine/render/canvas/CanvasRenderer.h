// Shows a canvas in the current framebuffer.
#pragma once
#include "engine/render/Gl.h"
#include "engine/render/canvas/Canvas.h"

class CanvasRenderer {
 public:
  CanvasRenderer();
  CanvasRenderer(const CanvasRenderer&) = delete;
  ~CanvasRenderer();

  void Draw(const Canvas& canvas);

 private:
  void SetPages(int count);
  void TakePictures(SpriteAtlas& sprites);
  void DrawLayer(const Canvas& canvas);
  void MakeLayer(Vector2 size);
  void Draw(const CanvasTriangles& triangles, Vector2 pixels);

  ShaderProgram atlasProgram, textureProgram;
  GLuint vertexArray = 0, vertices = 0, indices = 0;
  GLuint atlas = 0;  // an array of pages
  int pages = 0;
  GLuint layer = 0, layerTarget = 0;  // a picture of what fades as one
  Vector2 layerSize;
};
