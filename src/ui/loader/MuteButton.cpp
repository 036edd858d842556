#include "ui/loader/MuteButton.h"

#include "engine/device/Preferences.h"
#include "sound/SoundsManager.h"

COMPONENT(MuteButton)

static constexpr auto kMuted = SoundsManager::IS_MUTED_KEY;
static constexpr const char* kVolumes[] = {SoundsManager::MUSIC_VOLUME_KEY, SoundsManager::SOUNDS_VOLUME_KEY};
static constexpr float kSilence = -80;

void MuteButton::OnCreate() {
  auto& settings = Preferences::Get();
  if (!settings.Has(kMuted)) settings.SetInt(kMuted, 0);
  auto isSilent = [&](auto* volume) { return std::abs(settings.GetFloat(volume) - kSilence) < 1e-4f; };
  _isMuted = settings.GetInt(kMuted) == 1 || std::ranges::all_of(kVolumes, isSilent);
  Show();
  button->clicked.Subscribe(this, [this] { Click(); });
}

void MuteButton::Click() {
  auto& settings = Preferences::Get();
  if (_isMuted && settings.GetInt(kMuted) == 0) {
    for (auto* volume : kVolumes) settings.SetFloat(volume, 0);
  }
  _isMuted = !_isMuted;
  settings.SetInt(kMuted, _isMuted);
  SoundsManager::Get().SetUpVolumesFromSettings();
  Show();
}

void MuteButton::Show() { icon->SetSprite(_isMuted ? mutedIcon : soundIcon); }
