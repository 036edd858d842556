#include <doctest/doctest.h>

#include "TestHome.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "game/GameTables.h"
#include "game/PlayerRecords.h"
#include "game/money/PlayerHelper.h"
#include "ui/ClaimButton.h"

TEST_CASE("a claim takes its tokens first; without them, or closed, it gives nothing") {
  TestHome home;
  InitDeployStorages();
  InitUserStorages();
  PlayerHelper::Get().Init();
  auto& button = *Templates::Get().Create<ClaimButton>("claimButton", ScreenRoot::Get());
  int taken = 0, refused = 0;
  button.Init([&] { ++taken; });
  button.Click();
  CHECK(taken == 1);

  auto& player = PlayerHelper::Get();
  player.AddMoney(CurrencyType::SkinToken, 12, "test");
  button.InitWithTokens([&] { ++taken; }, CurrencyType::SkinToken, 10);
  CHECK(button._tokenCount->GetText() == "12/10");
  button.Click();
  CHECK(taken == 2);
  CHECK(player.GetMyMoney(CurrencyType::SkinToken)->count == 2);
  button.Click();
  CHECK(taken == 2);

  button.SetInactiveState(true, true);
  button.Click();
  button.SetOnInactiveClick([&] { ++refused; });
  button.Click();
  CHECK(taken == 2);
  CHECK(refused == 1);
}
