#include "ui/messages/ConfirmationWindow.h"

#include "game/texts/Localization.h"

COMPONENT(ConfirmationWindow)

Task<> ConfirmationWindow::ShowAsync(int confirmInfoLocalizationKey, std::function<void()> onConfirm,
                                     WindowPriority priority) {
  co_await OpenAnother(priority, [&](auto& window) {
    window._confirmInfoLocalizationKey = confirmInfoLocalizationKey;
    window._onConfirm = std::move(onConfirm);
  });
}

void ConfirmationWindow::PreInit() {
  GameWindow::PreInit();
  infoText->SetText(Utility::Translate(_confirmInfoLocalizationKey));
  yesButton->clicked.Subscribe(this, [this] {
    Hide();
    if (auto confirm = std::exchange(_onConfirm, {})) confirm();  // once, however often it is tapped
  });
}
