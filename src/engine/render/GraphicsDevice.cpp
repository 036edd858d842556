#include "engine/render/GraphicsDevice.h"

#include <algorithm>
#include <string_view>

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/render/Gl.h"
#include "engine/render/RenderTexture.h"

// Smaller screens show the whole window, too, with its title. On those with finer pixels it isn't tiny.
static float ScaleToScreen(int height) {
  constexpr int kTitleBar = 40;
  constexpr float kLeast = 2 / 3.f;  // of the screen's height
  SDL_Rect free{};
  if (SDL_GetDisplayUsableBounds(0, &free) != 0 || free.h <= 3 * kTitleBar) return 1;
  return std::clamp(1.f, kLeast * float(free.h) / float(height), float(free.h - kTitleBar) / float(height));
}

std::unique_ptr<GraphicsDevice> GraphicsDevice::Open(const Settings& settings) {
  if (settings.offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
    Log::Error("No display: {}", SDL_GetError());
    return nullptr;
  }
  // SDL draws there, too, when it can't reach the display.
  bool offscreen = settings.offscreen || SDL_GetCurrentVideoDriver() == std::string_view("offscreen");
  std::unique_ptr<GraphicsDevice> device(new GraphicsDevice);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  int windowSamples = offscreen ? 0 : settings.samples;
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, windowSamples > 0);
  SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, windowSamples);
  float scale = offscreen ? 1 : ScaleToScreen(settings.height);
  device->window = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                    int(float(settings.width) * scale), int(float(settings.height) * scale),
                                    SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (device->window) device->context = SDL_GL_CreateContext(device->window);
  if (!device->context) {
    Log::Error("No OpenGL ES 3 window: {}", SDL_GetError());
    return nullptr;
  }
  device->ReadSize();
  if (offscreen)
    device->offscreenFrame = std::make_unique<RenderTexture>(device->width, device->height, settings.samples);
  device->BeginFrame();
  return device;
}

GraphicsDevice::~GraphicsDevice() {
  offscreenFrame.reset();
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void GraphicsDevice::SetIcon(Image icon) {
  auto* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 32,
                                                     icon.width * 4, SDL_PIXELFORMAT_RGBA32);
  if (surface) SDL_SetWindowIcon(window, surface);  // keeps a copy
  SDL_FreeSurface(surface);
}

void GraphicsDevice::ReadSize() { SDL_GL_GetDrawableSize(window, &width, &height); }

void GraphicsDevice::BeginFrame() {
  if (offscreenFrame) return offscreenFrame->Begin();
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glViewport(0, 0, width, height);
}

void GraphicsDevice::Present() { SDL_GL_SwapWindow(window); }

Image GraphicsDevice::ReadPixels() const {
  Image image(width, height);
  if (offscreenFrame) {
    image = offscreenFrame->ReadPixels();
  } else {
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
  }
  for (int y = 0; y < height / 2; ++y)  // OpenGL begins at the bottom
    std::swap_ranges(image.At(0, y), image.At(0, y) + width * 4, image.At(0, height - 1 - y));
  for (size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;  // a window is opaque
  return image;
}
