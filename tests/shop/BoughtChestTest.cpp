#include "equipment/chests/ChestWindow.h"
#include "game/GiveRows.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/TestHud.h"
#include "shop/ShopController.h"

TEST_CASE("a chest that was bought opens at once, and another can be bought there") {
  constexpr int kChest = 2;
  TestHud game;
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 100, "test");
  Give<ShopSlotDataStorage>(
      R"([{"id":900,"slotType":1,"rewardType":1,"rewardId":2,"rewardCount":1,"price":12}])");
  auto& player = PlayerUserStorage::Get();
  ShopController::Get().BuyShopItem(*ShopSlotDataStorage::Get().GetObjectByID(900));
  REQUIRE(ChestWindow::Get());
  CHECK(player.GetChestOpenCount(kChest) == 1);
  game.Wait(3);
  Ref first = ChestWindow::Get();
  first->OnBuyMoreClick();
  REQUIRE(WaitFor([&] { return !first && ChestWindow::Get(); }, 0.05));
  CHECK(player.GetChestOpenCount(kChest) == 2);
  CHECK(player.GetChestsInStockCount(kChest) == 0);
}
