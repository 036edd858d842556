#include <doctest/doctest.h>

#include "engine/ui/CentreOf.h"
#include "engine/ui/LivePicture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "equipment/clothes/WearWindow.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "stories/Player.h"

TEST_CASE("the cook turns under the finger, is dressed with two taps, and keeps his clothes") {
  Player player;
  constexpr int kHat = 3;
  auto type = TutorialUnlockButtonType::WearWindowButton;
  EquipmentUserStorage::Get().AddEquipment(kHat);
  LockedButtonController::Get().OpenButtonSilently(type);
  player.Wait(1);
  Tap(ElementOf(*LockedButtonController::Get().GetButtons(type).front()));
  REQUIRE(player.WaitToSee("totalRevenue"));
  player.Wait(1);

  auto& cook = *WearWindow::Get()->Owner().FindBelow<LivePicture>();
  Vector2 middle = CentreOf(ElementOf(cook)) * ScreenRoot::Get().PixelsPerUnit();
  auto atRest = cook.At(0).Owner().Turn();
  player.Drag(middle, middle + Vector2{60, 0}, 0.2);
  CHECK_FALSE(cook.At(0).Owner().Turn() == atRest);

  CHECK(player.Reads("totalRevenue") == "0%");
  Tap(WearWindow::Get()->GetFirstSlot()->Rect());
  REQUIRE(player.WaitToSee("equipButton"));
  player.Wait(1);
  player.Look("story-outfit-hat");
  REQUIRE(player.Tap("equipButton"));
  player.Wait(1);
  CHECK(player.Reads("totalRevenue") == "2%");
  player.Look("story-outfit");

  player.KillAndRestart();
  auto worn = EquipmentUserStorage::Get().GetEquippedSlots();
  REQUIRE(worn.size() == 1);
  CHECK(worn[0]->id == kHat);
}
