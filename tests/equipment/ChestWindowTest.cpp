#include <doctest/doctest.h>

#include "engine/ui/Tap.h"
#include "equipment/chests/ChestWidget.h"
#include "equipment/chests/ChestWindow.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "hud/TestHud.h"

namespace {

constexpr int kCommon = 1, kBetter = 2, kSlotOfChest = 52;

struct Chests : TestHud {
  PlayerUserStorage& player = PlayerUserStorage::Get();

  Chests() {
    ChestHelper::AddChest(kCommon, 3, false);
    ChestHelper::AddChest(kBetter, 1, false);
  }
  void Open(ChestWindow::Opening opening) {
    ChestWindow::Show(opening);
    REQUIRE(ChestWindow::Get());
    Wait(3);
  }
  void Close() {
    ChestWindow::Get()->Hide();
    REQUIRE(WaitFor([] { return !ChestWindow::Get(); }, 0.05));
    Wait(4);
  }
};

}  // namespace

TEST_CASE("the HUD shows the best chest in stock, and how many there are") {
  Chests chests;
  auto& widget = *ChestWidget::Get();
  CHECK(chests.Reads("counter") == "");
  widget.OnClick();
  chests.Wait(2);
  CHECK(chests.player.GetChestsInStockCount(kBetter) == 0);
  chests.Close();
  CHECK(chests.Reads("counter") == "3");
  widget.WithholdChest(kCommon, 1);  // still flies there
  CHECK(chests.Reads("counter") == "2");
  widget.OnClick();
  chests.Wait(2);
  CHECK(chests.player.GetChestsInStockCount(kCommon) == 1);
  chests.Close();
  widget.AddChestAfterWithhold(kCommon, 1);
  CHECK(widget.GetOpenableCount(kCommon) == 1);
}

TEST_CASE("what a chest gives is the player's at once, and the balance grows as it lands") {
  Chests chests;
  double before = chests.player.GetHard().count;
  auto shown = chests.Reads("mainStateHardWidget");
  chests.Open({.chest = ChestStorage::Get().GetObjectByID(kBetter)});
  double gain = chests.player.GetHard().count - before;
  REQUIRE(gain > 0);
  CHECK(chests.Reads("mainStateHardWidget") == shown);
  chests.Close();
  CHECK(chests.Reads("mainStateHardWidget") == Currency(CurrencyType::Hard, before + gain).ToString());
}

TEST_CASE("chests that were just won open, and their like go on waiting; without a chest nothing opens") {
  Chests chests;
  ChestHelper::AddChest(kCommon, 2, false);
  chests.Open({.chest = ChestStorage::Get().GetObjectByID(kCommon), .extraRewardCount = 2});
  CHECK(chests.player.GetChestsInStockCount(kCommon) == 3);
  chests.Close();
  ChestWindow::Show({.chest = ChestStorage::Get().GetObjectByID(3)});
  CHECK_FALSE(ChestWindow::Get());
}

TEST_CASE("a free chest tells how far it has come on its way to the next level") {
  Chests chests;
  auto& chest = *ChestStorage::Get().RowToChange(kCommon);
  auto window = []() -> Element& { return ElementOf(*ChestWindow::Get()); };
  auto sees = [&](const char* id) { return FindElements(window(), id).at(0)->IsActiveInTree(); };
  auto reads = [&](const char* id) { return FindElements(window(), id).at(0)->Find<Text>()->GetText(); };
  chests.Open({.chest = &chest, .extraRewardCount = 1, .freeChest = true});
  CHECK_FALSE(sees("progressState"));  // it has only one
  chests.Close();
  chest.level = 2;
  chests.Open({.chest = &chest, .extraRewardCount = 1, .freeChest = true});
  CHECK(sees("maxState"));  // there is none above it
  CHECK_FALSE(sees("counter"));
  chests.Close();
  chest.nextLevelId = kBetter;
  chest.upgradeCount = 7;
  chests.Open({.chest = &chest, .extraRewardCount = 1, .freeChest = true});
  CHECK_FALSE(sees("maxState"));
  CHECK(reads("counter") == "3/7");
  CHECK(reads("lvl") == "Level 2");
}

TEST_CASE("a second tap neither closes a chest unseen nor buys another one") {
  Chests chests;
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 100, "test");
  auto& slot = *ShopSlotDataStorage::Get().GetObjectByID(kSlotOfChest);
  ChestWindow::Show({.chest = ChestStorage::Get().GetObjectByID(kCommon), .slot = &slot});
  double gems = chests.player.GetHard().count;
  auto& window = ElementOf(*ChestWindow::Get());
  for (const char* button : {"buyButton", "closeButton"}) {
    chests.Wait(0.1);
    Tap(*FindElements(window, button).at(0));
  }
  CHECK(chests.player.GetHard().count == gems);
  CHECK_FALSE(ChestWindow::Get()->IsHiding());
}

TEST_CASE("what a chest holds is seen when it is open; a tap opens it at once") {
  Chests chests;
  ChestWindow::Show({.chest = ChestStorage::Get().GetObjectByID(kCommon)});
  chests.Wait(0.4);
  auto& finds = *ChestWindow::Get()->Owner().FindBelow<ChestGridAdapter>();
  auto isSeen = [&] {
    auto* best = static_cast<ChestCell*>(finds.FindVisible(0));
    return best && ElementOf(*best->view).alpha == 1;
  };
  CHECK_FALSE(isSeen());
  CHECK(Tap(ElementOf(finds)));
  chests.Wait(0.6);
  CHECK(isSeen());
}
