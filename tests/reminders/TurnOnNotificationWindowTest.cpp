#include "engine/device/Preferences.h"
#include "engine/device/SystemQuestions.h"
#include "equipment/TestWindows.h"
#include "game/player/PlayerUserStorage.h"
#include "reminders/TurnOnNotificationWindow.h"
#include "settings/SettingsWindow.h"

TEST_CASE("who lets the game remind him gets gems, once, whatever he answers then") {
  for (bool agrees : {true, false}) {
    CAPTURE(agrees);
    TestWindows game;
    SystemQuestions::Get().playerAgrees = agrees;
    Preferences::Get().SetInt("notification_is_on", 0);
    double gems = game.Gems();
    TurnOnNotificationWindow::ShowAsync(WindowPriority::FromClick).Forget();
    game.Opened<TurnOnNotificationWindow>();
    game.TapOn<TurnOnNotificationWindow>("turnOn");
    game.TapOn<TurnOnNotificationWindow>("turnOn");
    CHECK(SystemQuestions::Get().Asked() ==
          std::vector<std::string>{"android.permission.POST_NOTIFICATIONS"});
    CHECK(SettingsWindow::IsOnNotifications());
    CHECK(game.Gems() == gems + 5);
    CHECK(PlayerHelper::Get().GetWithhold(CurrencyType::Hard)->count == 5);

    REQUIRE(WaitFor([] { return !TurnOnNotificationWindow::Get(); }, 0.05));
    game.Wait(4);
    CHECK(game.Gems() == gems + 5);
    CHECK(PlayerHelper::Get().GetWithhold(CurrencyType::Hard)->count == 0);
    TurnOnNotificationWindow::ShowAsync(WindowPriority::FromClick).Forget();
    game.Wait(1);
    CHECK_FALSE(TurnOnNotificationWindow::Get());
  }
}
