#include "events/TokenToHardExchangeWindow.h"
#include "hud/TestHud.h"

TEST_CASE("the gems for event tokens are counted when they have landed, then comes what follows") {
  TestHud level;
  auto withheld = [] { return PlayerHelper::Get().MyHardWithholdProperty().Get().count; };
  int landed = 0;
  TokenToHardExchangeWindow::ShowAsync(
      Currency(CurrencyType::EventToken, 1000), 4, [&] { ++landed; }, WindowPriority::FromClick)
      .Forget();
  CHECK(withheld() == 4);
  level.Opened<TokenToHardExchangeWindow>().Hide();
  CHECK(withheld() == 4);
  level.Wait(4);
  CHECK(withheld() == 0);
  CHECK(landed == 1);
}
