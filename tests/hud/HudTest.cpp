#include <doctest/doctest.h>

#include "TestBackend.h"
#include "engine/ui/Tap.h"
#include "equipment/chests/ChestWidget.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/TestHud.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "hud/bubbles/MoneyGetForPartOfOrderBubble.h"
#include "ui/messages/OkInfoWindow.h"

static void GiveGems(double count) { PlayerHelper::Get().AddMoney(CurrencyType::Hard, count, "test"); }

TEST_CASE("a balance shows what has arrived") {
  TestHud hud;
  auto& level = LevelHelper::Get();
  level.SpendMoney(level.MyCurrencyProperty().Get());
  level.AddMoney(100);
  struct Row {
    double withheld;
    const char* shown;
  };
  for (auto [withheld, shown] : {Row{0, "100"}, {30, "70"}, {100, "0"}, {120, "0"}}) {
    level.ResetWithhold();
    level.WithholdMoney(withheld);
    CHECK(hud.Reads("mainStateSoftWidget") == shown);
  }
}

TEST_CASE("who can use tickets sees how many there are, even if it is none") {
  TestHud hud;
  CHECK(hud.Reads("mainStateTicketWidget") == "");
  PlayerUserStorage::Get().GetData().adSkipType = AdSkipType::AdTicket;
  HUDView::Get()->currencyWidgets->Init();
  CHECK(hud.Reads("mainStateTicketWidget") == "0");
}

TEST_CASE("coins show what the boosts make of the income, as soon as these have landed") {
  TestHud hud;
  CHECK(hud.Reads("boost") == "");
  BoostUserStorage::Get().AddX2RevenueTime(600);
  hud.Wait(0.35);
  CHECK(hud.Reads("boost") == "x2");
  CurrencyWidget::MultiplierWithhold() = 2;
  hud.Wait(0.35);
  CHECK(hud.Reads("boost") == "");
  LevelController::Get().OnLevelChanged.Raise();
  hud.Wait(0.35);
  CHECK(hud.Reads("boost") == "x2");
}

TEST_CASE("gems fly to their balance, which grows when the first lands") {
  TestHud hud;
  int landings = 0;
  auto fly = [&](double count) {
    HUD::Get()->CreateCurrencyTakeAnimation({540, 960}, count, CurrencyType::Hard, [&] { ++landings; }, true);
    GiveGems(count);
  };
  fly(15);  // more than there are pieces
  hud.Wait(0.1);
  CHECK(hud.Reads("countCurrency") == "15");
  CHECK(hud.Reads("mainStateHardWidget") == "0");
  hud.Wait(1.1);
  CHECK(hud.Reads("mainStateHardWidget") == "15");
  CHECK(landings == 0);
  hud.Wait(1);
  CHECK(landings == 1);

  SUBCASE("a window lets them arrive at once") {
    fly(3);
    hud.Wait(0.1);
    OkInfoWindow::ShowAsync(2166, WindowPriority::FromClick).Forget();
    REQUIRE(WaitFor([] { return OkInfoWindow::Get() != nullptr; }, 0.001));
    CHECK(hud.Reads("mainStateHardWidget") == "18");
    hud.Wait(3);
    CHECK(landings == 2);
  }
  SUBCASE("a currency without a balance on the screen doesn't fly") {
    HUD::Get()->CreateCurrencyTakeAnimation({}, 3, CurrencyType::SkinToken, [&] { ++landings; }, true);
    hud.Wait(3);
    CHECK(landings == 1);
  }
}

TEST_CASE("money bubbles are used again, the one that has waited longest first") {
  TestHud hud;
  auto& layer = *BubbleLayerController::Get();
  auto shown = [&] {
    std::vector<MoneyGetForPartOfOrderBubble*> bubbles;
    layer.Owner().CollectBelow(bubbles);
    std::erase_if(bubbles, [](auto* bubble) { return !bubble->IsActive(); });
    return bubbles;
  };
  layer.CreateMoneyGetBubble({}, nullptr, 1);
  layer.CreateMoneyGetBubble({}, nullptr, 2);
  auto first = shown();
  REQUIRE(first.size() == 2);
  hud.Wait(1);
  CHECK(shown().empty());
  layer.CreateMoneyGetBubble({}, nullptr, 3);
  CHECK(shown() == std::vector{first[0]});
  layer.CreateMoneyGetBubble({}, nullptr, 4);
  CHECK(shown() == first);
}

TEST_CASE("the prizes on the way through a restaurant are given once, in their order") {
  TestHud hud;
  hud.Rules().maxLevel = 10;
  hud.Rules().x2LvlUps = hud.Rules().hardLvlUps = {};
  auto& awards = LevelProgressAwardsStorage::Get();
  for (auto [id, percent, count] : {std::tuple{11, 25, 1}, {12, 50, 2}, {13, 100, 4}}) {
    awards.RowToChange(id)->rewardPercent = percent;
    awards.RowToChange(id)->count = count;
  }
  HUD::Get()->InitHudView();
  auto& progress = *HUDView::Get()->progress;
  auto gems = [] { return PlayerHelper::Get().GetMyMoney(CurrencyType::Hard)->count; };
  auto checks = [&] {
    int shown = 0;
    for (auto* check : FindElements(hud.Root(), "_completeState")) shown += check->IsActiveInTree();
    return shown;
  };
  hud.Build(0, 6);  // of 30 levels
  CHECK(progress.fill == doctest::Approx(.2));
  CHECK(gems() == 0);
  auto& bench = *hud.manager->benches[1];
  BenchUserStorage::Get().GetDataOrCreateNew(bench.Id(), true)->Level = 10;
  hud.manager->benches[0]->Upgrade();
  CHECK(gems() == 3);
  CHECK(checks() == 0);
  hud.Wait(2);
  CHECK(checks() == 2);

  HUD::Get()->InitHudView();  // as after a start
  hud.Wait(0.05);
  CHECK(gems() == 3);
  CHECK(checks() == 2);
  LevelController::Get().OnNextLevel.Raise();
  HUD::Get()->InitHudView();
  CHECK(gems() == 6);
}

TEST_CASE("a chest won on the way is counted once it has flown to the others") {
  TestHud hud;
  constexpr int kChest = 1;
  auto& award = *LevelProgressAwardsStorage::Get().RowToChange(11);
  award.rewardType = KitElementType::Chest;
  award.rewardId = kChest;
  award.count = 2;
  award.rewardPercent = 1;
  HUD::Get()->InitHudView();
  hud.Build(0, 6);
  CHECK(PlayerUserStorage::Get().GetChestsInStockCount(kChest) >= 2);
  CHECK(ChestWidget::Get()->GetOpenableCount(kChest) == 0);
  hud.Wait(3);
  CHECK(ChestWidget::Get()->GetOpenableCount(kChest) == 2);
}

TEST_CASE("the balances answer a tap: nothing unseen lies over them") {
  TestHud hud;
  std::vector<CurrencyWidget*> balances;
  hud.Root().CollectBelow(balances);
  std::erase_if(balances, [](auto* balance) { return !balance->Owner().IsActiveInTree(); });
  CHECK(balances.size() > 1);
  for (auto* balance : balances) CHECK(Tap(ElementOf(*balance)));
}
