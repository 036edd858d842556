// A picture that is drawn by the game while it runs, such as the view of a second camera. Like an uploaded
// picture it has its first row at the top. Its colours are multiplied by alpha: blend with (GL_ONE,
// GL_ONE_MINUS_SRC_ALPHA).
#pragma once
#include "engine/base/Image.h"
#include "engine/render/Gl.h"

class RenderTexture {
 public:
  // Nothing happens on the graphics card before the first Begin, so it can be made where there is none.
  RenderTexture(int width, int height, int samples = 4) : width(width), height(height), samples(samples) {}
  RenderTexture(const RenderTexture&) = delete;
  ~RenderTexture();

  GLuint Id() const { return texture; }
  int Width() const { return width; }
  int Height() const { return height; }

  void Begin();              // all drawing goes here, on a transparent ground
  void End();                // the texture shows it; drawing goes on where it went before
  Image ReadPixels() const;  // of what was drawn so far

 private:
  void Create();
  void Resolve() const;

  int width, height, samples;
  GLuint texture = 0, colour = 0, depth = 0, drawn = 0, resolved = 0;
  GLint before = 0, viewportBefore[4] = {};  // where drawing went
};
