#include "app/Ticker.h"
#include "engine/base/Time.h"
#include "engine/ui/ScreenRoot.h"
#include "equipment/TestWindows.h"
#include "equipment/relics/CardShowWindow.h"
#include "equipment/relics/RelicAlternativeWindow.h"
#include "equipment/relics/RelicWindowButton.h"
#include "equipment/relics/ShowRelics.h"
#include "equipment/skins/SkinWindows.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/relics/RelicUserStorage.h"
#include "game/season/IBattlePassTools.h"
#include "game/skins/StaffSkinsStorage.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "hud/buttons/LockedButtonController.h"

namespace {

using enum WindowPriority;

struct Relics : TestWindows {
  explicit Relics(bool areAlternative = false, double gems = 0, bool hasTabs = true) {
    Run::Get<ShowRelics>();
    HUD::Get()->Owner().Add<Ticker>();
    Give<FeaturesDisablingStorage>(
        fmt::format(R"([{{"id":0,"alternativeRelics":{},"skinsEnabled":true,"battlePassEnabled":{}}}])",
                    areAlternative, hasTabs));
    PlayerUserStorage::Get().GetData().relicsAreAlternative = areAlternative;
    LockedButtonController::Get().OpenButtonSilently(TutorialUnlockButtonType::RelicWindowButton);
    PlayerHelper::Get().AddMoney(CurrencyType::Hard, gems - Gems(), "test");
  }
  RelicWindow& Open() {
    RelicWindow::ShowAsync(FromClick).Forget();
    return Opened<RelicWindow>();
  }
  static int Level(int relic) { return RelicHelper::GetLevel(*RelicStorage::Get().GetObjectByID(relic)); }
  static void SetLevel(int relic, int level) {
    auto& records = RelicUserStorage::Get();
    auto& record = *records.GetDataOrCreateNew(relic, true);
    record.Lvl = level;
    records.UpdateItem(record);
  }
  std::string Price() {
    auto* count = Find<RelicWindow>("count");
    return count ? count->Find<Text>()->GetText() : "";
  }
  bool HasBadge() {
    for (auto* badge : FindElements(Root(), "_pin")) {
      auto* lock = badge->FindAbove<LockedButton>();
      if (lock && lock->type == TutorialUnlockButtonType::RelicWindowButton) return badge->IsActiveInTree();
    }
    return false;
  }
};

// The first season runs.
struct Season : IBattlePassTools {
  Task<> ShowBattlePassWindow(bool highlightSkin) override {
    isShown = highlightSkin;
    return CompletedTask();
  }
  void AddPoints(int, const std::string&) override {}
  bool AnyBattlePassWasActive() override { return true; }
  bool IsAnyBattlePassActive() override { return true; }
  bool TryGetCurrentBattlePassTokenIcon(std::string&) override { return false; }
  void PurchaseNormalTrack() override {}
  void PurchaseEliteTrack() override {}
  int GetPointsCountForBenchUpgrade() override { return 0; }
  int GetPointsCountForUpgrade() override { return 0; }
  int GetTimeToNextBattlePass() override { return -1; }
  int GetTimeCurrentBattlePassFinish() override { return -1; }
  int GetCurrentBattlePassId() override { return 1; }
  bool CanAddPoints() override { return true; }
  bool IsBattlePassButtonAvailable() override { return true; }
  bool isShown = false;
};

}  // namespace

TEST_CASE("the foot of the relics' window sells the first that is missing, until there is none") {
  Relics player(false, 8);
  SUBCASE("from the beginning") {
    player.Open();
    player.TapOn<RelicWindow>("openNewRelicButton");  // a present
    CHECK(player.Level(1) == 1);
    player.TapOn<RelicWindow>("openNewRelicButton");  // the finger's second tap buys nothing
    CHECK(player.Gems() == 8);
    player.Wait(0.5);
    player.TapOn<RelicWindow>("openNewRelicButton");
    CHECK(player.Level(2) == 1);
    CHECK(player.Gems() == 3);
    player.Wait(0.5);
    player.TapOn<RelicWindow>("openNewRelicButton");
    CHECK(player.Level(3) == 0);
  }
  SUBCASE("a later one is the player's already") {
    for (int relic : {1, 3}) player.SetLevel(relic, 1);
    player.Open();
    player.TapOn<RelicWindow>("openNewRelicButton");
    CHECK(player.Level(2) == 1);
    CHECK(player.Level(3) == 1);
  }
  SUBCASE("all are") {
    for (int relic = 1; relic <= 9; ++relic) player.SetLevel(relic, 1);
    player.Open();
    CHECK_FALSE(player.Find<RelicWindow>("relicFoter"));
  }
}

TEST_CASE("a relic is levelled up in its own window, up to its last level") {
  Relics player(false, 1000);
  auto& relic = *RelicStorage::Get().GetObjectByID(7);
  player.SetLevel(7, relic.maxLvl - 1);
  RelicWindow::ShowWithOpenedRelic(FromClick, relic).Forget();
  player.Opened<CardShowWindow>();
  for (int i = 0; i < 2; ++i) player.TapOn(CardShowWindow::Get()->BuyButton());
  CHECK(player.Level(7) == relic.maxLvl);
  CHECK(player.Gems() == 1000 - relic.upgradePrice - relic.risingUpgradePrice * (relic.maxLvl - 1));
  CHECK(player.Find<CardShowWindow>("maxLvlState"));
}

TEST_CASE("a second tap on a relic that was a present spends no gems") {
  Relics player(false, 100);
  RelicWindow::ShowWithOpenedRelic(FromClick, *RelicStorage::Get().GetObjectByID(1)).Forget();
  player.Opened<CardShowWindow>();
  auto& button = CardShowWindow::Get()->BuyButton();
  for (int i = 0; i < 2; ++i) {
    REQUIRE(Tap(button));
    player.Wait(0.2);
  }
  CHECK(player.Level(1) == 1);
  CHECK(player.Gems() == 100);
  player.Wait(1);
  player.TapOn(button);
  CHECK(player.Level(1) == 2);
}

TEST_CASE("no relic opens alone") {
  Relics player;
  CardShowWindow::ShowAsync(FromClick, *RelicStorage::Get().GetObjectByID(1)).Forget();
  player.Wait(1);
  CHECK_FALSE(CardShowWindow::Get());
}

TEST_CASE("players with the ordinary relics see these where others choose uniforms") {
  Relics player;
  RelicAlternativeWindow::ShowOnOpenedSkins(FromClick).Forget();
  player.Opened<RelicWindow>();
  CHECK(player.Find<RelicWindow>("relicFoter"));
}

TEST_CASE("who may choose his relics sees his own first") {
  Relics player(true, 13);
  auto& window = player.Open();
  player.TapOn(*window.GetRelic(RelicType::HardBannerChance));
  player.Opened<CardShowWindow>();
  player.TapOn(CardShowWindow::Get()->BuyButton());
  CHECK(player.Level(2) == 1);
  CHECK(window.GetFirstRelic()->Find<RelicCard>()->Data().id == 2);
  CHECK(window.GetRelic(RelicType::HardBannerChance) == window.GetFirstRelic());
}

TEST_CASE("where there are no tabs the relics take their room") {
  struct Row {
    bool hasTabs;
    float top, height;
  };
  for (auto [hasTabs, top, height] : {Row{true, 277, 1804}, Row{false, 37, 2044}}) {
    Relics player(true, 0, hasTabs);
    ScreenRoot::Get().SetWindow({1080, 2340});
    player.Open();
    auto& grid = *player.Find<RelicWindow>("relicPanel");
    CHECK(grid.Place().y == top);
    CHECK(grid.Size().y == height);
    CHECK(bool(player.Find<RelicWindow>("tabRow")) == hasTabs);
  }
}

TEST_CASE("the relics' badge that the player has followed comes back the next day") {
  constexpr int kEvening = 1800000000 / 86400 * 86400 - 600;
  Relics player(true, 100);
  Utility::SetTimeDiffServer(0);
  Time::DriveByHand(kEvening);
  player.Wait(2);
  REQUIRE(player.HasBadge());
  auto* button = Scene::Get().Root().FindBelow<RelicWindowButton>();
  REQUIRE(button);
  button->Click();
  player.Opened<RelicWindow>().Hide();
  player.Wait(2);
  CHECK_FALSE(player.HasBadge());
  SUBCASE("at midnight") { Time::DriveByHand(kEvening + 601); }
  SUBCASE("or with a new uniform") { StaffSkinsUserStorage::Get().GetData().ClaimSkin(5, "test", "0"); }
  player.Wait(2);
  CHECK(player.HasBadge());
}

TEST_CASE("uniforms are bought for thread and worn by the staff") {
  Relics player(true);
  auto& record = StaffSkinsUserStorage::Get().GetData();
  RelicAlternativeWindow::ShowOnOpenedSkins(FromClick).Forget();
  player.Opened<RelicWindow>();
  auto& tab = *StaffSkinsTab::Get();
  CHECK(StaffSkinsStorage::Get().SelectedId == 1);
  CHECK(CurrencyWidgets::IsSkinTokenActive());

  tab.SelectItem(*StaffSkinsStorage::Get().GetObjectByID(2));
  player.Wait(0.1);
  player.TapOn<RelicWindow>("_hardButton");
  CHECK_FALSE(record.IsClaimed(2));
  CHECK(player.Find<RelicWindow>("_infoTextGO"));
  player.Wait(2.5);
  CHECK(player.Find<RelicWindow>("_infoTextGO"));
  player.Wait(0.5);
  CHECK_FALSE(player.Find<RelicWindow>("_infoTextGO"));

  PlayerHelper::Get().AddMoney(CurrencyType::SkinToken, 31, "test");
  player.TapOn<RelicWindow>("_hardButton");
  CHECK(record.IsClaimed(2));
  CHECK(PlayerHelper::Get().SkinTokensProperty().Get().count == 1);
  player.Opened<SkinReceivedWindow>();
  player.TapOn(SkinReceivedWindow::Get()->GetOkButton());
  player.Wait(0.5);
  player.TapOn<RelicWindow>("_equipButton");
  CHECK(record.equippedId == 2);
  CHECK(tab.IsEquipedClicked());
  RelicWindow::Get()->Hide();
  player.Wait(1);
  CHECK(StaffSkinsStorage::Get().LastEquipId == 2);
}

TEST_CASE("a uniform tells where it comes from") {
  Relics player(true);
  RelicAlternativeWindow::ShowOnOpenedSkins(FromClick).Forget();
  player.Opened<RelicWindow>();
  struct Row {
    int id;
    const char *shown, *hidden;
  };
  constexpr int kUsual = 1, kSold = 3, kOfAnotherSeason = 9, kOfTheMoneyBox = 5;
  for (auto& [id, shown, hidden] :
       {Row{kUsual, "_description", "_equipButton"}, Row{kSold, "_hardButton", "_description"},
        Row{kOfAnotherSeason, "_closedText", "goButton"}, Row{kOfTheMoneyBox, "goButton", "_description"}}) {
    CAPTURE(id);
    StaffSkinsTab::Get()->SelectItem(*StaffSkinsStorage::Get().GetObjectByID(id));
    CHECK(player.Find<RelicWindow>(shown));
    CHECK_FALSE(player.Find<RelicWindow>(hidden));
  }
}

TEST_CASE("a season's uniform leads to the season, and missing thread as well") {
  constexpr int kCaptainsCrew = 4, kSold = 3;
  Relics player(true);
  Season season;
  RelicAlternativeWindow::ShowOnOpenedSkins(FromClick).Forget();
  auto& window = player.Opened<RelicWindow>();
  auto Choose = [&](int id) {
    StaffSkinsTab::Get()->SelectItem(*StaffSkinsStorage::Get().GetObjectByID(id));
    player.Wait(0.5);
  };
  Choose(kCaptainsCrew);
  CHECK(player.Find<RelicWindow>("_description"));
  player.TapOn<RelicWindow>("goButton");
  CHECK(season.isShown);
  auto& record = StaffSkinsUserStorage::Get().GetData();
  record.ClaimSkin(kCaptainsCrew, "test", "0");  // there
  player.Wait(1);
  CHECK(record.IsViewed(kCaptainsCrew));
  Choose(kSold);
  player.TapOn<RelicWindow>("_hardButton");
  auto& thread = *window.Owner().FindBelow<CurrencyWidgets>()->SkinTokenWidget();
  CHECK(Animator::Of(thread.Owner()).StateName() == "Attention");
}
