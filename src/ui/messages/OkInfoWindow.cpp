#include "ui/messages/OkInfoWindow.h"

#include "game/texts/Localization.h"

COMPONENT(OkInfoWindow)

Task<> OkInfoWindow::ShowAsync(int infoLocalizationKey, WindowPriority priority) {
  co_await OpenAnother(priority, [=](auto& window) { window._infoLocalizationKey = infoLocalizationKey; });
}

void OkInfoWindow::PreInit() {
  GameWindow::PreInit();
  infoText->SetText(Utility::Translate(_infoLocalizationKey));
}
