#include "settings/SettingsWindow.h"

#include "app/HapticFeedbackController.h"
#include "engine/audio/Decibels.h"
#include "engine/device/Browser.h"
#include "engine/device/Clipboard.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/Preferences.h"
#include "engine/input/BackKey.h"
#include "game/base/SettingsStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/Tutorial.h"
#include "game/player/UserServerId.h"
#include "game/shop/Shop.h"
#include "server/SocialController.h"
#include "settings/AccountConnectWindow.h"
#include "settings/AccountWarningWindow.h"
#include "settings/SupportWindow.h"
#include "sound/SoundsManager.h"
#include "ui/LocaliztionLabel.h"

COMPONENT(SettingsWindow)

namespace {

constexpr const char* NOTIFICATIONS_KEY = "notification_is_on";
constexpr size_t kShownLetters = 9;  // of the player's id
constexpr double kArrowSeconds = 1.5;

}  // namespace

Task<> SettingsWindow::ShowAsync(WindowPriority priority, bool needShowArrowOnNotif) {
  co_await Open(priority, [=](auto& window) { window._needShowArrowOnNotif = needShowArrowOnNotif; });
}

bool SettingsWindow::IsOnNotifications() { return Preferences::Get().GetInt(NOTIFICATIONS_KEY, 1) == 1; }
void SettingsWindow::TurnOnNotifications() { Preferences::Get().SetInt(NOTIFICATIONS_KEY, 1); }

void SettingsWindow::PreInit() {
  GameWindow::PreInit();
  InitVolumes();
  Vibration().Begin();
  Notifications().Begin();
  std::string id = UserServerId();
  uidText->SetText("UID: " + (id.size() > kShownLetters ? id.substr(0, kShownLetters) + "..." : id));
  versionText->SetText("Version:" + DeviceInfo::Get().version);
  InitSaveButton();
  androidSyncButton->clicked.Subscribe(this, [this] { StartRoutine(SyncAnsyncGoogle()); });
  androidFirstTimeSyncButton->clicked.Subscribe(
      this, [] { AccountConnectWindow::Show(WindowPriority::FromClick).Forget(); });
  supportButton->clicked.Subscribe(this, [] { SupportWindow::Show(WindowPriority::FromClick).Forget(); });
  deleteAccountButton->clicked.Subscribe(this, [] {
    AccountWarningWindow::ShowAsync(AccountWarningWindowState::Delete, WindowPriority::FromClick).Forget();
  });
  restoreButton->SetActive(Purchases::Get().CanRestore());
}

void SettingsWindow::Init() {
  GameWindow::Init();
  if (std::exchange(_needShowArrowOnNotif, false))
    TutorialArrows::Get().PointAt(*notifTransform, kArrowSeconds);
}

void SettingsWindow::OnBecomeTopWindowAgain() {
  GameWindow::OnBecomeTopWindowAgain();
  InitSaveButton();  // the player may have signed in there
}

// Who has muted the game hears it again as soon as he moves a slider.
void SettingsWindow::InitVolumes() {
  auto& preferences = Preferences::Get();
  if (preferences.GetInt(SoundsManager::IS_MUTED_KEY) != 1) {
    musicVolume->value = FromDecibels(preferences.GetFloat(SoundsManager::MUSIC_VOLUME_KEY));
    soundVolume->value = FromDecibels(preferences.GetFloat(SoundsManager::SOUNDS_VOLUME_KEY));
  }
  for (auto& slider : {musicVolume, soundVolume})
    slider->value.SubscribeToChanges(this, [this](float) { OnVolumeChanged(); });
}

void SettingsWindow::OnVolumeChanged() {
  auto& preferences = Preferences::Get();
  preferences.SetInt(SoundsManager::IS_MUTED_KEY, 0);
  preferences.SetFloat(SoundsManager::SOUNDS_VOLUME_KEY, ToDecibels(soundVolume->value));
  preferences.SetFloat(SoundsManager::MUSIC_VOLUME_KEY, ToDecibels(musicVolume->value));
  SoundsManager::Get().SetUpVolumesFromSettings();
}

SettingsWindow::Switch SettingsWindow::Vibration() const {
  return {HapticFeedbackController::VIBRATION_KEY, vibrationToggle, vibrationIsOnText, vibrationIsOffText};
}
SettingsWindow::Switch SettingsWindow::Notifications() const {
  return {NOTIFICATIONS_KEY, _notificationToggle, _notificationIsOnText, _notificationIsOffText};
}

void SettingsWindow::Switch::Begin() const {
  auto& preferences = Preferences::Get();
  if (!preferences.Has(preference)) preferences.SetInt(preference, 1);
  Show("OnFast", "OffFast");
}

void SettingsWindow::Switch::Click() const {
  auto& preferences = Preferences::Get();
  preferences.SetInt(preference, preferences.GetInt(preference) != 1);
  Show("On", "Off");
}

void SettingsWindow::Switch::Show(const char* on, const char* off) const {
  const bool isOn = Preferences::Get().GetInt(preference) == 1;
  Animator::Of(*toggle).SetTrigger(isOn ? on : off);
  isOnText->SetActive(isOn);
  isOffText->SetActive(!isOn);
}

void SettingsWindow::OnCoppyButtonClick() {
  if (UserServerId().empty()) return;
  Clipboard::Get().SetText(UserServerId());
  copySuccessfully->SetTrigger("ShowAnimation");
}

void SettingsWindow::ShowLanguages(bool areShown) {
  languages->SetActive(areShown);
  langTriangle->SetScale({1, areShown ? -1.f : 1.f, 1});
  backKey.End();
  if (!areShown) return;
  backKey = BackKey::Get().Push([this] {
    ShowLanguages(false);
    return true;
  });
}

void SettingsWindow::OnChooseLang(Languages lang) {
  Utility::ChooseLanguage(lang);
  ShowLanguages(false);
  LocaliztionLabel::SwitchLang();
  InitSaveButton();
}

void SettingsWindow::OnLicense() { Browser::Get().Open(SettingsStorage::Get().GetLicenseURL()); }

Routine<> SettingsWindow::OnRestoreTransactions() {
  const bool isRestored = co_await Purchases::Get().RestoreTransactions();
  if (isRestored) restorePopup->SetTrigger("ShowAnimation");
}

void SettingsWindow::InitSaveButton() {
  const bool isSynced = PlayerUserStorage::Get().IsSynced();
  const bool isSignedIn = SocialController::Get().Authenticated();
  androidFirstTimeSyncGO->SetActive(!isSynced);
  androidSyncGO->SetActive(isSynced);
  androidBtnImg->tint = isSignedIn ? syncedColor : notSyncedColor;
  androidBtnTxt->SetText(Utility::Translate(isSignedIn ? syncedLocale : notSyncedLocale));
}

Routine<> SettingsWindow::SyncAnsyncGoogle() {
  auto& social = SocialController::Get();
  if (social.Authenticated()) {
    social.SignOut();
  } else {
    androidSyncButton->SetInteractable(false);
    AtEnd again([button = androidSyncButton] { button->SetInteractable(true); });
    co_await social.Start(SocialController::FromSettings);
  }
  InitSaveButton();
}
