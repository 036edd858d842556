#include "engine/device/Clipboard.h"

#include <memory>

#include <SDL.h>

std::string Clipboard::Text() const {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return own;
  std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text.get();
}

void Clipboard::SetText(const std::string& text) {
  own = text;
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}
