#include "reminders/TurnOnNotificationWindow.h"

#include "engine/device/SystemQuestions.h"
#include "engine/ui/CentreOf.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "hud/HUD.h"
#include "settings/SettingsWindow.h"
#include "storage/DBHelper.h"

COMPONENT(TurnOnNotificationWindow)

static constexpr auto kHard = CurrencyType::Hard;

Task<> TurnOnNotificationWindow::ShowAsync(WindowPriority priority) {
  if (!PlayerUserStorage::Get().IsNotificationAsked()) co_await Open(priority);
}

// The gems are the player's at once, and seen to arrive when the system's question is out of the way.
Task<> TurnOnNotificationWindow::AskSystem() {
  auto& player = PlayerUserStorage::Get();
  auto& balances = PlayerHelper::Get();
  if (player.IsNotificationAsked()) co_return;
  DBHelper::AllOrNothing([&] {
    player.SetAskedNotifications();
    balances.AddMoney(kHard, HARD_REWARD, "notifs");
  });
  balances.WithholdMoney(kHard, HARD_REWARD);
  SettingsWindow::TurnOnNotifications();
  StatHelper::SendGetHardStat("notif_turn_on", HARD_REWARD);
  co_await SystemQuestions::Get().AskPermission("android.permission.POST_NOTIFICATIONS");
  balances.RemoveWithhold(kHard, HARD_REWARD);
  if (!IsAlive()) co_return;
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(kHard, HARD_REWARD, CentreOf(ElementOf(*this)));
  Hide();
}
