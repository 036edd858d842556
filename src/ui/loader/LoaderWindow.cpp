#include "ui/loader/LoaderWindow.h"

COMPONENT(LoaderWindow)

void LoaderWindow::Show(ELoaderAppearanceReason reason, WindowPriority priority) {
  auto* loader = Get();
  if (!loader) {
    loader = OpenAtOnce(priority, [](auto& window) { window.connectingGO->SetActive(false); });
    if (!loader) return;
  }
  loader->_currentReason |= int(reason);
  loader->ReturnWhileHiding();
}

void LoaderWindow::Release(ELoaderAppearanceReason reason) {
  auto* loader = Get();
  if (!loader) return;
  loader->_currentReason &= ~int(reason);
  loader->Hide();
}

void LoaderWindow::Hide() {
  if (_currentReason == 0) GameWindow::Hide();
}

void LoaderWindow::SetConnectingActive(bool isActive) {
  if (auto* loader = Get()) loader->connectingGO->SetActive(isActive);
}
