#include <doctest/doctest.h>

#include "advertising/AdManager.h"
#include "engine/input/Finger.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "game/RunSeason.h"
#include "game/base/ServerTime.h"
#include "game/events/AnimalUserStorage.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/season/IBattlePassTools.h"
#include "hud/TestHud.h"
#include "hud/bubbles/BenchGiftBubble.h"
#include "hud/bubbles/BenchUpgradeBubble.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/LevelNews.h"
#include "settings/SettingsWindow.h"
#include "ui/loader/LoaderWindow.h"

namespace {

struct BenchBubble : TestHud {
  BenchBubble() {
    SetMoney(0);
    Open(0);
  }
  void SetMoney(double money) {
    auto& level = LevelHelper::Get();
    level.SpendMoney(level.MyCurrencyProperty().Get());
    level.AddMoney(money);
  }
  void Open(size_t number) {
    bench = manager->benches[number].Get();
    LevelNews::Get().benchClicked.Raise(*bench);
    Wait(0.5);
    bubble = Root().FindBelow<BenchUpgradeBubble>();
    REQUIRE(bubble);
  }
  void RaiseTo(int level) {
    Build(0, level);
    Open(0);
  }
  static bool IsUsable(const BuyForCurrencyButton& button) { return button.GetButton().IsInteractable(); }
  // One letter for each: the sprite's last.
  std::string Stars() const {
    std::string shown;
    for (auto& star : bubble->stars) {
      if (star->Owner().IsActive()) shown += star->img->GetSprite()->name.substr(8, 2) + " ";
    }
    return shown;
  }

  Bench* bench = nullptr;
  BenchUpgradeBubble* bubble = nullptr;
};

// A season's tokens and pass points, which benches give besides gems.
struct Season : IBattlePassTools {
  static constexpr int kItem = 1;
  Season() { RunSeason({kItem}); }
  bool CanAddPoints() override { return true; }
  bool TryGetCurrentBattlePassTokenIcon(std::string& iconName) override {
    iconName = "ticket";
    return true;
  }
  int GetPointsCountForBenchUpgrade() override { return 3; }
};

}  // namespace

TEST_CASE("a bench can be installed and upgraded exactly while money covers the price") {
  BenchBubble test;
  auto*& bench = test.bench;
  auto*& bubble = test.bubble;
  CHECK(bubble->benchNames[0]->GetText() == bench->Name());
  CHECK_FALSE(test.IsUsable(*bubble->installButton));
  test.SetMoney(bench->InstallPrice());
  test.Wait(0.05);
  CHECK(test.IsUsable(*bubble->installButton));
  bubble->OnInstallButtonClick();
  CHECK(bench->Lvl() == 1);
  test.SetMoney(bench->InstallPrice());
  bubble->OnInstallButtonClick();  // a trembling finger, while the bubble closes
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get() > 0);
  test.SetMoney(0);
  test.Wait(0.5);
  CHECK_FALSE(bubble->IsActive());

  test.Open(0);
  CHECK(bubble->level->GetText() == "Level 1");
  CHECK_FALSE(test.IsUsable(*bubble->upgradeButton));
  CHECK(bubble->upgradeButton->button->GetSprite()->name == "ui-button-grey");
  test.SetMoney(bench->GetUpgradePriceWithBonuses());
  test.Wait(0.05);
  CHECK(test.IsUsable(*bubble->upgradeButton));

  test.RaiseTo(LevelHelper::Get().GetMaxBenchLevel());
  CHECK(bubble->upgradeButton->count->GetText() == "MAX");
  CHECK_FALSE(test.IsUsable(*bubble->upgradeButton));
  CHECK(bubble->upgradeButton->button->GetSprite()->name == "ui-button-gold");
}

TEST_CASE("the stars of a bench stand in rows of five, each with its colour") {
  BenchBubble test;
  auto& row = test.Rules();
  struct Row {
    std::vector<int> levels;
    int most, level;
    const char* shown;
  };
  const std::vector<int> kSeven{10, 20, 30, 40, 50, 60, 70}, kFive{10, 20, 30, 40, 50};
  for (auto& [levels, most, level, shown] : {Row{kSeven, 80, 25, "on on of of of "},
                                             {kSeven, 80, 55, "of of "},
                                             {kSeven, 80, 70, "on on "},
                                             {kSeven, 70, 70, "se se "},
                                             {kFive, 80, 50, "of of of of of "},
                                             {kFive, 50, 50, "on on on on on "}}) {
    CAPTURE(level);
    CAPTURE(most);
    row.x2LvlUps = levels;
    row.maxLevel = most;
    BenchUserStorage::Get().GetDataOrCreateNew(test.bench->Id(), true)->Level = level;
    test.Open(0);
    CHECK(test.Stars() == shown);
  }
}

TEST_CASE("a badge stays until a while after the last tap") {
  BenchBubble test;
  test.Rules().addTableLvls = {3, 4};
  test.RaiseTo(2);
  test.bubble->OnUpgradeButtonClick();
  test.Wait(1);
  test.bubble->OnUpgradeButtonClick();
  test.Wait(1.3);
  CHECK(test.bubble->tableBadge->IsActive());
  test.Wait(0.15);
  CHECK_FALSE(test.bubble->tableBadge->IsActive());
}

TEST_CASE("the bar shows what the next levels bring; a parcel tells all that one brings") {
  BenchBubble test;
  auto& row = test.Rules();
  row.x2LvlUps = {11, 21};
  row.hardLvlUps = {6, 16};
  row.tokenLvlUps = {6, 16};
  row.extraRewards = {};
  test.RaiseTo(2);
  Season season;
  SecondaryEventsScheduleController::Get().OnEventStarted.Raise();
  auto& icons = test.bubble->bonusBar->rewardIcons;
  CHECK(ElementOf(*icons[0]).GetLayout().at.x == doctest::Approx(.5));
  CHECK(ElementOf(*icons[1]).GetLayout().at.x == doctest::Approx(.5 - .17));
  CHECK_FALSE(icons[2]->Owner().IsActive());

  row.extraRewards = LevelStorage::Get().GetObjectByID(2)->extraRewards;
  row.extraRewards[0].level = 6;
  test.RaiseTo(3);
  CHECK_FALSE(icons[1]->Owner().IsActive());
  icons[0]->OnClick();
  test.Wait(0.3);
  auto* gifts = test.Root().FindBelow<BenchGiftBubble>();
  REQUIRE(gifts);
  std::vector<Text*> texts;
  gifts->Owner().CollectBelow(texts);
  REQUIRE(texts.size() == 3);
  CHECK(texts[0]->GetText() == "x1");
  CHECK(texts[1]->GetText() == "x3");
  CHECK(texts[2]->GetText() == "x2");
  LevelNews::Get().levelTouched.Raise();
  test.Wait(0.5);
  CHECK_FALSE(test.Root().FindBelow<BenchGiftBubble>());
}

TEST_CASE("an advertisement raises a bench by some levels, and only these bring their prizes") {
  BenchBubble test;
  Season season;
  auto& row = test.Rules();
  row.maxLevel = 10;
  row.hardLvlUps = row.addTableLvls = {};
  row.tokenLvlUps = {8, 9, 11, 12};
  BenchStorage::Get().RowToChange(test.bench->Id())->adOpenLevel = 5;
  test.RaiseTo(4);
  CHECK_FALSE(test.bubble->adButton->IsActive());
  test.RaiseTo(8);
  CHECK_FALSE(test.bubble->adButton->IsActive());  // there is none to watch
  PlayerUserStorage::Get().GetData().isAdSkipped = true;
  test.Open(0);
  CHECK(test.bubble->adButtonText->GetText() == "+2 lv.");
  test.bubble->adButton->Click();
  test.Wait(0.2);
  CHECK(test.bench->Lvl() == 10);
  CHECK(AnimalUserStorage::Get().GetDataOrCreateNew(Season::kItem, true)->foodCount == 2);
  CHECK_FALSE(test.bubble->adButton->IsActive());
}

TEST_CASE("an advertisement raises the bench that it was watched for, though another one was tapped since") {
  BenchBubble test;
  for (size_t number : {0, 1}) {
    BenchStorage::Get().RowToChange(test.manager->benches[number]->Id())->adOpenLevel = 5;
    test.Build(number, 8);
  }
  AdManager::Get().Start().Forget();
  test.Wait(6);
  test.Open(0);
  auto& paid = *test.bench;
  test.bubble->adButton->Click();
  Utility::ResetTimeDiffServer();
  test.Wait(6);
  test.Open(1);
  Utility::SetTimeDiffServer(0);
  test.Wait(0.1);
  CHECK(paid.Lvl() == 13);
  CHECK(test.bench->Lvl() == 8);
}

TEST_CASE("a star that an advertisement brought is celebrated, though it isn't the last level") {
  BenchBubble test;
  test.Rules().x2LvlUps = {9};
  BenchStorage::Get().RowToChange(test.bench->Id())->adOpenLevel = 5;
  PlayerUserStorage::Get().GetData().isAdSkipped = true;
  test.RaiseTo(8);
  test.bubble->adButton->Click();
  test.Wait(0.2);
  CHECK(test.Stars() == "on ");
  CHECK(test.bubble->doublingBadge->IsActive());
}

TEST_CASE("the bubble stays on the screen, and its triangle over the bench") {
  BenchBubble test;
  auto& bubble = ElementOf(*test.bubble);
  Vector2 sign = ScreenRoot::Get().PointOver(test.bench->plan.bubble * ModelLibrary::Get().Scale());
  CHECK(bubble.Place().x >= 0);
  CHECK(bubble.Place().x < sign.x);
  auto& triangle = *test.bubble->triangle;
  CHECK(triangle.ToCanvas(triangle.Size() * .5f).x == doctest::Approx(sign.x).epsilon(.01));
}

TEST_CASE("what a bench's bubble would cut in two goes while it is open") {
  BenchBubble hud;
  auto& progress = ElementOf(*HUDView::Get()->levelProgressAwards);
  auto& count = *FindElements(progress, "_count").back();  // single prizes show none
  CHECK(count.alpha == 0);
  BubbleLayerController::Get()->HideBenchUpgradeBubble();
  hud.Wait(0.5);
  CHECK(count.alpha == 1);
}

TEST_CASE("a bench's bubble closes under a window, whoever opens that, but not when the loader passes") {
  BenchBubble test;
  auto isOpen = [&] { return test.bubble->Owner().IsActiveInTree(); };
  LoaderWindow::Show(ELoaderAppearanceReason::AppNotFocus);
  test.Wait(1);
  LoaderWindow::Release(ELoaderAppearanceReason::AppNotFocus);
  test.Wait(1);
  REQUIRE(isOpen());
  SettingsWindow::ShowAsync(WindowPriority::FromClick, false).Forget();
  test.Opened<SettingsWindow>();
  test.Wait(1);
  CHECK_FALSE(isOpen());
}

TEST_CASE("a bubble closes under a finger that stays on its button, and sells nothing more") {
  BenchBubble test;
  test.RaiseTo(2);
  test.SetMoney(1e9);
  Finger finger;
  Vector2 button = CentreOf(ElementOf(*test.bubble->upgradeButton));
  finger.Press(button * ScreenRoot::Get().PixelsPerUnit());
  test.Wait(1);
  int level = test.bench->Lvl();
  CHECK(level > 2);
  BubbleLayerController::Get()->HideBenchUpgradeBubble();
  test.Wait(1);
  CHECK(test.bench->Lvl() == level);
  CHECK_FALSE(test.bubble->IsActive());
}
