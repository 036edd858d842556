#include "TestBackend.h"
#include "events/TokenToHardExchangeWindow.h"
#include "game/GiveRows.h"
#include "game/PlayEvent.h"
#include "game/rewards/SOStorages.h"
#include "hud/TestHud.h"

TEST_CASE("event tokens become gems, the last one a whole gem; they are given once") {
  struct Case {
    double tokens, coefficient, gems;
  };
  TestHud level;
  for (auto views = SOStorages::Init(); !views.IsOver();) level.Wait(0.05);
  for (auto [tokens, coefficient, gems] : {Case{1000, 300, 4}, {900, 300, 3}, {500, 0.5, 1000}}) {
    PlayEvent(EEventType::Progress);
    int event = EventScheduleController::Get().EventId();
    Give<ProgressEventStorage>(fmt::format(R"([{{"id":{},"tokenToHardCoef":{}}}])", event, coefficient));
    double before = PlayerHelper::Get().MyHardProperty().Get().count;
    auto balance = [&] { return PlayerHelper::Get().MyHardProperty().Get().count - before; };
    TokenToHardExchangeWindow::ShowAsync(Currency(CurrencyType::EventToken, tokens),
                                         WindowPriority::FromClick)
        .Forget();
    CHECK(balance() == gems);
    CHECK(PlayerHelper::Get().MyHardWithholdProperty().Get() == gems);
    REQUIRE(WaitFor([] { return TokenToHardExchangeWindow::Get(); }));
    level.Wait(0.5);
    TokenToHardExchangeWindow::Get()->Hide();
    level.Wait(4);
    CHECK(balance() == gems);
    CHECK(PlayerHelper::Get().MyHardWithholdProperty().Get() == 0);
  }
}
