#pragma once
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/texts/Localization.h"
#include "ui/GameWindow.h"

// What the player sets for this device, his account, and the ways to reach us.
class SettingsWindow : public GameWindow<SettingsWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority, bool needShowArrowOnNotif);
  static bool IsOnNotifications();
  static void TurnOnNotifications();

  WindowType windowType() const override { return WindowType::WindowMode; }
  void OnBecomeTopWindowAgain() override;
  void OnChooseLang(Languages lang);

  FIELDS(soundVolume, musicVolume, languages, copySuccessfully, langTriangle, vibrationToggle,
         vibrationIsOnText, vibrationIsOffText, _notificationToggle, _notificationIsOnText,
         _notificationIsOffText, notifTransform, supportButton, deleteAccountButton, uidText, versionText,
         restoreButton, restorePopup, androidBtnImg, androidBtnTxt, androidFirstTimeSyncGO,
         androidFirstTimeSyncButton, androidSyncGO, androidSyncButton, syncedColor, notSyncedColor,
         syncedLocale, notSyncedLocale)
  OPERATIONS(OnVibrationClick, OnNotificationClick, OnCoppyButtonClick, OnOpenChooseLangClick,
             OnHideChooseLangClick, OnLicense, OnRestoreTransactions)

 private:
  struct Switch {
    const char* preference;
    Ref<Element> toggle, isOnText, isOffText;

    void Begin() const;
    void Click() const;
    void Show(const char* on, const char* off) const;  // with one of these motions
  };
  Switch Vibration() const;
  Switch Notifications() const;

  void PreInit() override;
  void Init() override;
  void InitVolumes();
  void OnVolumeChanged();
  void InitSaveButton();
  Routine<> SyncAnsyncGoogle();

  void OnVibrationClick() { Vibration().Click(); }
  void OnNotificationClick() { Notifications().Click(); }
  void OnCoppyButtonClick();
  void OnOpenChooseLangClick() { ShowLanguages(true); }
  void OnHideChooseLangClick() { ShowLanguages(false); }
  void ShowLanguages(bool areShown);
  void OnLicense();
  Routine<> OnRestoreTransactions();

  Ref<Slider> soundVolume, musicVolume;
  Ref<Element> languages, langTriangle;
  Subscription backKey;  // while the languages are shown
  Ref<Animator> copySuccessfully, restorePopup;
  Ref<Element> vibrationToggle, vibrationIsOnText, vibrationIsOffText;
  Ref<Element> _notificationToggle, _notificationIsOnText, _notificationIsOffText, notifTransform;
  Ref<Button> supportButton, deleteAccountButton;
  Ref<Text> uidText, versionText;
  Ref<Element> restoreButton;
  Ref<Picture> androidBtnImg;
  Ref<Text> androidBtnTxt;
  Ref<Element> androidFirstTimeSyncGO, androidSyncGO;
  Ref<Button> androidFirstTimeSyncButton, androidSyncButton;
  Colour syncedColor, notSyncedColor;
  int syncedLocale = 0, notSyncedLocale = 0;
  bool _needShowArrowOnNotif = false;
};
