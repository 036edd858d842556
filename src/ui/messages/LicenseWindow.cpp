#include "ui/messages/LicenseWindow.h"

#include "engine/device/Browser.h"
#include "engine/tasks/Application.h"
#include "game/base/SettingsStorage.h"
#include "game/player/PlayerUserStorage.h"

COMPONENT(LicenseWindow)

Task<> LicenseWindow::ShowAsync(WindowPriority priority) { co_await Open(priority); }

void LicenseWindow::OnLicense() { Browser::Get().Open(SettingsStorage::Get().GetLicenseURL()); }

void LicenseWindow::OnAcceptButtonClick() {
  PlayerUserStorage::Get().AcceptLicense();
  Hide();
}

void LicenseWindow::OnRejectButtonClick() { Application::Get().Quit(); }
