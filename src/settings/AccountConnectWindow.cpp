#include "settings/AccountConnectWindow.h"

#include "engine/ui/ScreenRoot.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/PlayerHelper.h"
#include "server/SocialController.h"

COMPONENT(AccountConnectWindow)

static constexpr int kGems = 5;

Task<> AccountConnectWindow::Show(WindowPriority priority) { co_await Open(priority); }

void AccountConnectWindow::PreInit() {
  GameWindow::PreInit();
  bonusCountText->SetText("+" + std::to_string(kGems));
  connectButton->clicked.Subscribe(this, [this] { Connect().Forget(); });
}

// The gems are the player's even if he has closed the window meanwhile.
Task<> AccountConnectWindow::Connect() {
  auto& social = SocialController::Get();
  connectButton->SetInteractable(false);
  co_await social.Start(SocialController::FromSettings);
  if (!social.Authenticated()) {
    if (connectButton) connectButton->SetInteractable(true);
    co_return;
  }
  if (IsAlive()) Hide();
  auto& screen = ScreenRoot::Get();
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, kGems, "google_login");
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(CurrencyType::Hard, kGems, screen.Size() * .5f);
}
