#include "app/InternetController.h"

#include "engine/device/Network.h"
#include "engine/tasks/Loop.h"
#include "ui/loader/LoaderWindow.h"

using enum ELoaderAppearanceReason;

void InternetController::Launch() {
  OnInternetState.Raise(true);
  isInternetActive = Network::Get().IsReachable();
  StartRoutine(Watch());
}

Routine<> InternetController::Watch() {
  for (;;) {
    co_await Until([this] { return Network::Get().IsReachable() != isInternetActive; });
    Change();
  }
}

void InternetController::Change() {
  isInternetActive = !isInternetActive;
  OnInternetState.Raise(isInternetActive);
  if (isInternetActive) {
    LoaderWindow::Release(NoInternet);
  } else if (!LoaderWindow::Get()) {
    LoaderWindow::Show(NoInternet);
    LoaderWindow::SetConnectingActive(true);
  }
}
