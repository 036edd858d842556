#include "app/InternetController.h"

#include "data/neighbours/Windows.h"
#include "engine/device/Network.h"
#include "engine/tasks/Loop.h"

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
  auto& windows = Windows::Get();
  if (isInternetActive) {
    windows.HideLoader(ELoaderAppearanceReason::NoInternet);
  } else if (!windows.IsLoaderShown()) {
    windows.ShowLoader(ELoaderAppearanceReason::NoInternet);
    windows.SetConnectingActive(true);
  }
}
