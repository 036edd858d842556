#include "days/MarathonWindow.h"
#include "equipment/TestWindows.h"
#include "game/base/ServerTime.h"

TEST_CASE("the calendar has one button for what can be taken now") {
  TestWindows game;
  Utility::SetTimeDiffServer(0);
  auto& player = PlayerUserStorage::Get();
  auto& today = *MarathonStorage::Get().RowToChange(1);
  struct Row {
    bool isAdSkipped, canBeDoubled, isTaken;
    std::string_view button;
  };
  for (auto [isAdSkipped, canBeDoubled, isTaken, button] : {Row{false, true, false, "takeGO"},
                                                            {false, true, true, "adButton"},
                                                            {false, false, true, "timerGO"},
                                                            {true, true, false, "adButton"},
                                                            {true, false, false, "takeGO"}}) {
    CAPTURE(isAdSkipped);
    CAPTURE(canBeDoubled);
    CAPTURE(isTaken);
    player.GetData().isAdSkipped = isAdSkipped;
    today.dontUseX2 = !canBeDoubled;
    player.SetPlayerMarathon({.rewardReceived = isTaken, .todayFirstLoginTime = Utility::GetUnixTime()});
    MarathonWindow::ShowAsync(WindowPriority::FromClick).Forget();
    game.Opened<MarathonWindow>();
    for (std::string_view each : {"takeGO", "adButton", "timerGO"})
      CHECK((game.Find<MarathonWindow>(each) != nullptr) == (each == button));
    game.TapOn<MarathonWindow>("closeButton");
    REQUIRE(WaitFor([] { return !MarathonWindow::Get(); }, 0.05));
  }
}
