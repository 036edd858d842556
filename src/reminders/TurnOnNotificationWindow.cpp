#include "reminders/TurnOnNotificationWindow.h"

#include "engine/device/SystemQuestions.h"
#include "engine/ui/CentreOf.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/rewards/WithheldMoney.h"
#include "settings/SettingsWindow.h"
#include "storage/DBHelper.h"

COMPONENT(TurnOnNotificationWindow)

Task<> TurnOnNotificationWindow::ShowAsync(WindowPriority priority) {
  if (!PlayerUserStorage::Get().IsNotificationAsked()) co_await Open(priority);
}

// The gems are the player's at once, and seen to arrive when the system's question is out of the way.
Task<> TurnOnNotificationWindow::AskSystem() {
  auto& player = PlayerUserStorage::Get();
  if (player.IsNotificationAsked()) co_return;
  DBHelper::AllOrNothing([&] {
    player.SetAskedNotifications();
    PlayerHelper::Get().AddMoney(CurrencyType::Hard, HARD_REWARD, "notifs");
  });
  WithheldMoney gems;
  gems.Add(CurrencyType::Hard, HARD_REWARD);
  SettingsWindow::TurnOnNotifications();
  StatHelper::SendGetHardStat("notif_turn_on", HARD_REWARD);
  co_await SystemQuestions::Get().AskPermission("android.permission.POST_NOTIFICATIONS");
  if (!IsAlive()) co_return;
  gems.FlyToHud(CentreOf(ElementOf(*this)));
  Hide();
}
