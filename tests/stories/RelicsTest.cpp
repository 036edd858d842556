// The player finds his relics in the dock, and new uniforms for his staff beside them.
#include <doctest/doctest.h>

#include "equipment/relics/RelicWindow.h"
#include "equipment/skins/StaffSkinsTab.h"
#include "game/money/PlayerHelper.h"
#include "game/relics/RelicHelper.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "stories/Player.h"

TEST_CASE("relics and uniforms are bought, and stay") {
  Player player;
  auto Level = [] { return RelicHelper::GetLevel(*RelicStorage::Get().GetObjectByID(1)); };
  auto& balances = PlayerHelper::Get();
  balances.AddMoney(CurrencyType::Hard, 100, "test");
  balances.AddMoney(CurrencyType::SkinToken, 70, "test");
  LockedButtonController::Get().OpenButtonSilently(TutorialUnlockButtonType::RelicWindowButton);
  player.Wait(2);
  player.Look("relics-button");
  REQUIRE(player.Tap("dock.myLockedButton", 3));
  REQUIRE(player.WaitToSee("relicPanel"));
  player.Wait(1);
  player.Look("relics-closed");
  REQUIRE(player.Tap("cardPlaceholder.animator"));
  REQUIRE(player.WaitToSee("buyObject"));
  player.Wait(1);
  player.Look("relics-one");
  for (int level = 1; level <= 3; ++level) {
    REQUIRE(player.Tap("buyObject.button"));
    player.Wait(1);
    CHECK(Level() == level);
  }
  player.Look("relics-levelled");
  WindowController::Get().ActiveWindow()->Hide();
  player.Wait(1);
  player.Look("relics-owned");

  REQUIRE(player.Tap("skinTabButton"));
  player.Wait(1);
  player.Look("uniforms");
  StaffSkinsTab::Get()->SelectItem(*StaffSkinsStorage::Get().GetObjectByID(3));
  player.Wait(0.5);
  REQUIRE(player.Tap("_hardButton"));
  player.Wait(1);
  WindowController::Get().ActiveWindow()->Hide();
  player.Wait(1);
  REQUIRE(player.Tap("_equipButton"));
  player.Wait(1);
  player.Look("uniforms-worn");
  RelicWindow::Get()->Hide();
  player.Wait(1);
  player.Look("uniforms-at-work");
  player.KillAndRestart();
  CHECK(Level() == 3);
  CHECK(StaffSkinsUserStorage::Get().GetData().equippedId == 3);
}
