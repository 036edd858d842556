#include "settings/AccountWarningWindow.h"

#include "engine/input/Touchable.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "modules/ios_support/IIOSSupportModuleTools.h"
#include "server/SavesData.h"
#include "settings/SettingsWindow.h"

COMPONENT(AccountWarningWindow)

using State = AccountWarningWindowState;

Task<> AccountWarningWindow::ShowAsync(State state, WindowPriority priority) {
  co_await Open(priority, [=](auto& window) { window._windowState = state; });
}

void AccountWarningWindow::PreInit() {
  GameWindow::PreInit();
  const bool isDeleted = _windowState == State::Deleted;
  deleteBlock->SetActive(_windowState == State::Delete);
  areYouSureBlock->SetActive(_windowState == State::DeleteConfirm);
  accountDeletedBlock->SetActive(isDeleted);
  deleteButton->Owner().SetActive(!isDeleted);
  cancelButton->Owner().SetActive(!isDeleted);
  confirmButton->Owner().SetActive(isDeleted);
  if (isDeleted) WindowController::Get().HideAll<SettingsWindow>();  // its X leads nowhere any more
  Touchable::Of(deleteButton->Owner()).Rest();  // a second tap on the first question answers no second one
  deleteButton->clicked.Subscribe(this, [this] { GoOn().Forget(); });
  cancelButton->clicked.Subscribe(this, [this] { Hide(); });
  confirmButton->clicked.Subscribe(this, [] { Application::Get().Quit(); });
}

// Each step is a window of its own.
Task<> AccountWarningWindow::GoOn() {
  co_await HideAsync();
  co_await Until([] { return !Get(); });
  if (_windowState == State::Delete) {
    co_await ShowAsync(State::DeleteConfirm, WindowPriority::FromClick);
  } else {
    SavesData::KeepBack();  // else the backend would soon have it all again
    co_await IIOSSupportModuleTools::Get().WipeAccount();
    co_await ShowAsync(State::Deleted, WindowPriority::FromClick);
  }
}
