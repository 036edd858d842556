// A picture that is drawn by the game while it runs, such as the view of a second camera. Like an uploaded
// picture it has its first row at the top. Its colours are multiplied by alpha: blend with (GL_ONE,
// GL_ONE_MINUS_SRC_ALPHA).
#pragma once
#include "engine/base/Image.h"
#include "engine/render/Gl.h"

class RenderTexture {
 public:
  RenderTexture(int width, int height, int samples = 4);
  RenderTexture(const RenderTexture&) = delete;
  ~RenderTexture();

  GLuint Id() const { return texture; }
  int Width() const { return width; }
  int Height() const { return height; }

  void Begin();              // all drawing goes here, on a transparent ground
  void End();                // the texture shows it; drawing goes on where it went before
  Image ReadPixels() const;  // of what was drawn so far

 private:
  void Resolve() const;

  int width, height;
  GLuint texture = 0, colour = 0, depth = 0, drawn = 0, resolved = 0;
  GLint before = 0;  // where drawing went
};
