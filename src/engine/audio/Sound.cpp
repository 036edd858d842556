#include "engine/audio/Sound.h"

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"

Sound::Sound() {
  Loop::On(Step::EndOfFrame, [this] {
    if (!device) Pass(Time::RealDelta());
  });
  pauseSubscription = Application::Get().pauseChanged.Subscribe([this](bool isPaused) {
    if (device) SDL_PauseAudioDevice(device, isPaused);
  });
}

Sound::~Sound() {
  if (!device) return;
  SDL_CloseAudioDevice(device);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool Sound::OpenDevice() {
  SDL_AudioSpec wanted{};
  wanted.freq = kSampleRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.userdata = this;
  wanted.callback = [](void* self, Uint8* bytes, int size) {
    static_cast<Sound*>(self)->Render({reinterpret_cast<float*>(bytes), size_t(size) / sizeof(float)});
  };
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
    device = SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0);
    if (!device) SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  if (!device) {
    Log::Warning("The game is silent: {}", SDL_GetError());
    return false;
  }
  SDL_PauseAudioDevice(device, false);
  return true;
}
