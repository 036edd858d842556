#include "ui/messages/UpdateWindow.h"

#include "engine/device/Browser.h"
#include "game/base/SettingsStorage.h"

COMPONENT(UpdateWindow)

Task<> UpdateWindow::ShowAsync(bool forceUpdate, WindowPriority priority) {
  co_await Open(priority, [=](auto& window) { window._forceUpdate = forceUpdate; });
}

void UpdateWindow::PreInit() {
  GameWindow::PreInit();
  _laterButton->SetActive(!_forceUpdate);
  _reward->SetText("+" + std::to_string(SettingsStorage::Get().GetUpdateHardCount()));
}

void UpdateWindow::OnUpdateClicked() { Browser::Get().Open(SettingsStorage::Get().GetAndroidMarketURL()); }
