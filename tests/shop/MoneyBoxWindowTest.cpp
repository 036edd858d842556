#include "TestBackend.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Tap.h"
#include "game/money/TokenUserStorage.h"
#include "game/restaurants/UpgradeStorage.h"
#include "game/shop/MoneyBoxUserStorage.h"
#include "game/texts/Localization.h"
#include "level/LevelNews.h"
#include "shop/TestShop.h"
#include "shop/moneybox/MoneyBoxOfferWindows.h"

namespace {

struct BoxWindow : TestShop {
  explicit BoxWindow(int tokens) {
    EnterLevel();
    MoneyBoxController::Get().Init();
    TokenUserStorage::Get().AddToken(MoneyBoxController::Get().GetCurrentLevelConfig().tokenId, tokens);
    MoneyBoxController::Get().ShowWindow(true, WindowPriority::FromClick);
    REQUIRE(WaitFor([] { return MoneyBoxLevelsOfferWindow::Get(); }));
    Wait(0.5);
  }
  static std::vector<Element*> Find(std::string_view id) {
    return FindElements(ElementOf(*MoneyBoxLevelsOfferWindow::Get()), id);
  }
  static std::string Reads(std::string_view id) { return Find(id).at(0)->FindBelow<Text>()->GetText(); }
  static bool IsShown(std::string_view id) { return Find(id).at(0)->IsActiveInTree(); }
};

}  // namespace

TEST_CASE("upgrades fill the money box, once the shop is open") {
  TestShop shop;
  auto& box = MoneyBoxController::Get();
  auto& buttons = LockedButtonController::Get();
  buttons.UnRegisterButton(TutorialUnlockButtonType::ShopButton, shop.shopButton);
  LevelNews::Get().upgradeBought.Raise(UpgradeData());
  CHECK(box.Tokens().count == 0);
  buttons.RegisterButton(TutorialUnlockButtonType::ShopButton, shop.shopButton);
  LevelNews::Get().upgradeBought.Raise(UpgradeData());
  CHECK(box.Tokens().count > 0);
}

TEST_CASE("the money box can be bought from its mark on, and shows no more than it pays") {
  auto box = [] { return MoneyBoxController::Get().GetCurrentLevelConfig(); };
  struct Case {
    int tokens, text;
    bool isOnSale, isFull;
  };
  for (auto [tokens, text, isOnSale, isFull] : {Case{29, 2452, false, false},
                                                {30, 2454, true, false},
                                                {60, 2453, true, true},
                                                {75, 2453, true, true}}) {
    CAPTURE(tokens);
    BoxWindow window(tokens);
    CHECK(window.Reads("currentStateLocale") == Utility::Translate(text));
    CHECK(window.Reads("currCount") == std::to_string(std::min(tokens, box().maximumTokenCount)));
    CHECK(window.IsShown("buyButtonPanel") == isOnSale);
    CHECK(window.IsShown("maxBubble") == isFull);
  }
}

TEST_CASE("the box's presents are taken once their level is reached") {
  BoxWindow window(75);
  auto& record = MoneyBoxUserStorage::Get().GetCurrentData();
  auto gifts = [&] { return window.Find("rewardsContainer").at(0)->Shown(); };
  REQUIRE(gifts().size() == 3);
  REQUIRE(Tap(*gifts()[1]));  // of level 2: only tells what it is
  window.Wait(0.5);
  CHECK(record.claimedLevels.empty());
  REQUIRE(WindowController::Get().CurrentWindowsCount() == 2);
  WindowController::Get().ActiveWindow()->Hide();
  window.Wait(0.5);
  MoneyBoxController::Get().HandleCompletedPurchase();
  window.Wait(0.5);
  CHECK(window.Hard() == 60);
  CHECK(window.Reads("currCount") == "0");
  CHECK(window.Reads("currentLevelText") == Utility::Translate(1566, {"2"}));
  REQUIRE(Tap(*gifts()[1]));
  CHECK(record.claimedLevels == std::vector{2});
}

TEST_CASE("the last box stays, and begins anew each time") {
  BoxWindow window(10);
  auto& record = MoneyBoxUserStorage::Get().GetCurrentData();
  while (!MoneyBoxController::Get().IsCurrentLevelMax()) MoneyBoxController::Get().HandleCompletedPurchase();
  int level = record.currentLevel, heard = 0;
  auto listening = record.currentLevelReactive.SubscribeToChanges([&](int) { ++heard; });
  TokenUserStorage::Get().AddToken(MoneyBoxController::Get().GetCurrentLevelConfig().tokenId, 999);
  MoneyBoxController::Get().Tokens().SetTokenVisibleCount();
  CHECK(window.Reads("currentStateLocale") == Utility::Translate(454));  // promises no next level
  MoneyBoxController::Get().HandleCompletedPurchase();
  CHECK(record.currentLevel == level);
  CHECK(heard == 1);
  CHECK(window.Reads("currentLevelText") == "MAX");
  CHECK_FALSE(window.IsShown("nextLevelBlock"));
  CHECK_FALSE(window.IsShown("buyButtonPanel"));
}
