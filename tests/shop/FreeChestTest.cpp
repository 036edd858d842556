#include "game/chests/FreeChestWatchUserStorage.h"
#include "shop/TestShop.h"
#include "shop/slots/FreeChestSlotItem.h"

using enum FreeChestAdButtonState;

TEST_CASE("a day has one free chest and three for videos, with a rest after each") {
  TestShop shop;
  shop.EnterLevel();
  auto& slot = shop.Slot(7);  // rests for ten minutes
  auto chests = [&] {
    auto& player = PlayerUserStorage::Get();
    return player.GetChestsInStockCount(slot.rewardId) + player.GetChestOpenCount(slot.rewardId);
  };
  CHECK(FreeChests::GetState(slot) == FreeState);
  FreeChests::Take(slot, false);
  for (int left = 3; left > 0; --left) {
    CAPTURE(left);
    CHECK(FreeChests::GetAdsLeft() == left);
    CHECK(FreeChests::GetState(slot) == AdState);
    FreeChests::Take(slot, true);
    CHECK(FreeChests::GetState(slot) == (left > 1 ? SmallCooldownState : BigCooldownState));
    shop.Wait(600);
  }
  FreeChests::Take(slot, true);
  CHECK(chests() == 4);

  PlayerHelper::Get().TryUpdateFreeChestTimers();
  CHECK(FreeChests::GetState(slot) == BigCooldownState);
  Time::DriveByHand(TestShop::kNow + 86400);
  PlayerHelper::Get().TryUpdateFreeChestTimers();
  CHECK(FreeChests::GetState(slot) == FreeState);
  FreeChests::Take(slot, true);
  CHECK(FreeChests::GetState(slot) == FreeState);
}
