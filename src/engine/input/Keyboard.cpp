#include "engine/input/Keyboard.h"

#include <utility>

#include <SDL.h>

void Keyboard::Open(KeyboardReader& next) {
  if (reader == &next) return;
  if (auto* last = std::exchange(reader, &next)) last->OnKeyboardClosed();
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StartTextInput();
}

void Keyboard::Close(KeyboardReader& last) {
  if (reader != &last) return;
  reader = nullptr;
  last.OnKeyboardClosed();
  if (!reader && SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
}

void Keyboard::Type(std::string_view text) {
  if (reader) reader->OnText(text);
}
void Keyboard::Compose(std::string_view text) {
  if (reader) reader->OnComposing(text);
}
void Keyboard::Press(EditKey key) {
  if (reader) reader->OnEditKey(key);
}
