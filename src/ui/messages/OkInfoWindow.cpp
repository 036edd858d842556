#include "ui/messages/OkInfoWindow.h"

#include "engine/tasks/Loop.h"
#include "game/texts/Localization.h"

COMPONENT(OkInfoWindow)

Task<> OkInfoWindow::ShowAsync(int infoLocalizationKey, WindowPriority priority) {
  co_await OpenAnother(priority, [=](auto& window) { window._infoLocalizationKey = infoLocalizationKey; });
}

Task<> OkInfoWindow::ShowUntilRead(int infoLocalizationKey) {
  co_await ShowAsync(infoLocalizationKey, WindowPriority::FromClick);
  co_await Until([] { return !IsOpenOrLoading(); });
}

void OkInfoWindow::PreInit() {
  GameWindow::PreInit();
  infoText->SetText(Utility::Translate(_infoLocalizationKey));
}
