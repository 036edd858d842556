#include "engine/device/DeviceScreen.h"

#include <SDL.h>

#include "engine/tasks/Application.h"

static void SetAwake(bool isAwake) {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  isAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void DeviceScreen::KeepAwake(bool isAwake) {
  auto& application = Application::Get();
  SetAwake(isAwake && !application.IsPaused());
  pauseSubscription = {};
  if (!isAwake) return;
  pauseSubscription = application.pauseChanged.Subscribe([](bool isPaused) { SetAwake(!isPaused); });
}
