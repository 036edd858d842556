#include "engine/device/DeviceScreen.h"

#include <SDL.h>

void DeviceScreen::KeepAwake(bool awake) {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}
