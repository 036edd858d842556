// The game's window and its OpenGL context; without a display, an offscreen surface of the same size.
// Everything is drawn on the main thread, into the framebuffer with the number 0 or into a RenderTexture.
#pragma once
#include <memory>
#include <string>

#include "engine/base/Image.h"

struct SDL_Window;
class RenderTexture;

class GraphicsDevice {
 public:
  struct Settings {
    std::string title{};
    int width = 540, height = 960;
    bool offscreen = false;  // needs no display: tests and pictures
    int samples = 4;         // of multisampling; 0 is none and faster in software
  };
  static std::unique_ptr<GraphicsDevice> Open(const Settings& settings);  // null (and logged) without OpenGL
  GraphicsDevice(const GraphicsDevice&) = delete;
  ~GraphicsDevice();

  bool IsOffscreen() const { return offscreenFrame != nullptr; }
  void SetIcon(Image icon);  // in the title bar and the taskbar
  // In pixels.
  int Width() const { return width; }
  int Height() const { return height; }

  void ReadSize();           // a window can change it between frames; what is laid out comes after that
  void BeginFrame();         // draws there from now on
  void Present();            // shows what was drawn
  Image ReadPixels() const;  // of the frame so far, before Present

 private:
  GraphicsDevice() = default;

  SDL_Window* window = nullptr;
  void* context = nullptr;
  int width = 0, height = 0;
  std::unique_ptr<RenderTexture> offscreenFrame;  // SDL's own offscreen surface has no smooth edges
};
