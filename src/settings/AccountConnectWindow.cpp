#include "settings/AccountConnectWindow.h"

#include "engine/ui/ScreenRoot.h"
#include "game/money/CurrencyFlights.h"
#include "server/SocialController.h"

COMPONENT(AccountConnectWindow)

Task<> AccountConnectWindow::Show(WindowPriority priority) { co_await Open(priority); }

void AccountConnectWindow::PreInit() {
  GameWindow::PreInit();
  bonusCountText->SetText("+" + std::to_string(SocialController::kGems));
  connectButton->clicked.Subscribe(this, [this] { Connect().Forget(); });
}

// The sign-in goes on though he closes the window.
Task<> AccountConnectWindow::Connect() {
  auto& social = SocialController::Get();
  connectButton->SetInteractable(false);
  co_await social.Start(SocialController::FromSettings);
  if (!social.Authenticated()) {
    if (connectButton) connectButton->SetInteractable(true);
    co_return;
  }
  if (IsAlive()) Hide();
  auto middle = ScreenRoot::Get().Size() * .5f;
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Hard, SocialController::kGems, middle);
}
