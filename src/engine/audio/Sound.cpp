#include "engine/audio/Sound.h"

#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"

static constexpr double kPause = 2;    // seconds until a lost device is looked for again
static constexpr double kSilence = 5;  // seconds until the device is given back

Sound::Sound() : lastHeard(Time::RealNow()) {
  Loop::On(Step::EndOfFrame, [this] {
    KeepDevice();
    if (!device) Pass(Time::RealDelta());
  });
  pauseSubscription = Application::Get().pauseChanged.Subscribe([this](bool isPaused) {
    if (device) SDL_PauseAudioDevice(device, isPaused);
  });
}

Sound::~Sound() { CloseDevice(); }

void Sound::CloseDevice() {
  if (!device) return;
  SDL_CloseAudioDevice(std::exchange(device, 0));
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// Only from the same server: without it, the game would take the sound card for itself.
void Sound::KeepDevice() {
  if (device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED) {
    CloseDevice();
    nextTry = Time::RealNow() + kPause;
  }
  if (!Application::Get().IsPaused() && Volume(kMaster) > kSilent) lastHeard = Time::RealNow();
  if (Time::RealNow() - lastHeard > kSilence) return CloseDevice();
  if (device || driver.empty() || Time::RealNow() < nextTry) return;
  SDL_SetHint(SDL_HINT_AUDIODRIVER, driver.c_str());
  nextTry = Time::RealNow() + kPause;
  TryToOpen();
}

bool Sound::OpenDevice() {
  if (!TryToOpen()) Log::Warning("The game is silent: {}", SDL_GetError());
  return device;
}

bool Sound::TryToOpen() {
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
  if (!device) return false;
  driver = SDL_GetCurrentAudioDriver();
  SDL_PauseAudioDevice(device, Application::Get().IsPaused());
  return true;
}
