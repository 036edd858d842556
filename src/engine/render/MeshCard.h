// A mesh on the graphics card, with what one frame draws of it; a part of the WorldRenderer.
#pragma once
#include "engine/render/Gl.h"
#include "engine/render/Mesh.h"

struct Mesh::Card {
  GLuint array = 0, vertexBuffer = 0, indexBuffer = 0;
  std::array<Batch, 4> batches;  // by DrawnKind
  int first = -1;                // where in the frame's list its array reads
  const unsigned number;         // no other card ever has it

  explicit Card(const Mesh& mesh);
  Card(const Card&) = delete;
  ~Card();
};
