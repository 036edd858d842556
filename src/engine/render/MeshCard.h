// A mesh on the graphics card, with what one frame draws of it; a part of the WorldRenderer.
#pragma once
#include "engine/render/Gl.h"
#include "engine/render/Mesh.h"

struct Mesh::Card {
  GLuint array = 0, vertexBuffer = 0, indexBuffer = 0;
  Batch solid, clear;  // clear: what is behind shines through

  explicit Card(const Mesh& mesh);
  Card(const Card&) = delete;
  ~Card();
};
