#include <doctest/doctest.h>

#include "days/MarathonWindow.h"
#include "engine/input/BackKey.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Application.h"
#include "engine/ui/Tap.h"
#include "equipment/chests/ChestWindow.h"
#include "equipment/clothes/EquipInfoWindow.h"
#include "equipment/clothes/ExperienceWindows.h"
#include "equipment/clothes/WearWindow.h"
#include "equipment/relics/CardShowWindow.h"
#include "equipment/relics/RelicWindow.h"
#include "equipment/skins/StaffSkinsTab.h"
#include "game/boosts/AdCooldownUserStorage.h"
#include "game/chests/ChestHelper.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/ActiveTutorial.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/skins/StaffSkinsUserStorage.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"
#include "rating/RateMeWindow.h"
#include "reminders/TurnOnNotificationWindow.h"
#include "services/local/OutsideWorld.h"
#include "shop/boosts/ABoostWindow.h"
#include "stories/Newcomer.h"
#include "tutorial/TutorialController.h"
#include "ui/messages/StepsInfoWindow.h"

using enum TutorialUnlockButtonType;

namespace {

// Comes to one lesson, knows all others, and has some benches.
struct Pupil : Newcomer {
  static constexpr Lesson kAll{};

  Pupil(int restaurant, Lesson lesson, size_t benches = 1, double deviceUtc = kNewYear, int chest = 1)
      : Newcomer(deviceUtc), lesson(lesson) {
    isKilled = false;
    LevelController::Get().LoadLevelByIndex(restaurant);
    Wait(3);
    LevelHelper::Get().AddMoney(1e30);
    for (size_t i = 0; i < benches; ++i) Manager::Get()->benches[i]->Install();
    for (int level = 1; level < 15; ++level) Manager::Get()->benches.front()->Upgrade();
    Wait(1);
    std::vector<SpawnedBox*> crates;
    Scene::Get().Root().CollectBelow(crates);
    for (auto* crate : crates) crate->Click();
    Wait(1);
    WindowController::Get().HideAllOpenedWindows();               // gifts for that
    while (!PlayerUserStorage::Get().GetChestsInStock().empty())  // of new cooking places
      PlayerUserStorage::Get().OpenChest(PlayerUserStorage::Get().GetChestsInStock().front().id, 1);
    ChestHelper::AddChest(chest, 1, false);
    if (lesson != kAll) TutorialController::Get()->SkipTutorial({lesson});
  }

  bool Learns() { return Newcomer::Learns(lesson); }
  bool FollowsToTheEnd() {
    return FollowsUntil(
        [this] { return HasLearnt(lesson) && ActiveTutorial::Get().id == ActiveTutorial::kNone; });
  }

  Lesson lesson;
};

bool IsOpen(TutorialUnlockButtonType type) { return LockedButtonController::Get().IsButtonsUnlocked(type); }

}  // namespace

TEST_CASE("the first chest has clothes for the cook, and the spare ones make his better") {
  Pupil player(3, Lesson::OpenChest);
  for (int spare = 0; spare < 2; ++spare) EquipmentUserStorage::Get().AddEquipment(1, 1);  // worth little
  CHECK_FALSE(IsOpen(WearWindowButton));
  CHECK(player.FollowsUntil([] { return RateMeWindow::Get(); }));
  CHECK(IsOpen(WearWindowButton));
  CHECK(IsOpen(Prem));
  CHECK(player.HasLearnt(Lesson::OpenChest));
  CHECK(player.HasLearnt(Lesson::EquipmentUpgradeChanged));
  auto worn = EquipmentUserStorage::Get().GetEquippedSlots();
  REQUIRE(worn.size() == 1);
  CHECK(worn.front()->grade == 2);
  CHECK(worn.front()->lvl == 2);
}

TEST_CASE("whoever leaves the game as soon as his first clothes are better finds them so") {
  Pupil player(3, Pupil::kAll);
  TutorialController::Get()->SkipTutorial({Lesson::OpenChest, Lesson::EquipmentUpgradeChanged});
  auto level = [] {
    auto worn = EquipmentUserStorage::Get().GetEquippedSlots();
    return worn.empty() ? 0 : worn.front()->lvl;
  };
  REQUIRE(player.FollowsUntil([&] { return level() == 2; }));
  player.KillAndRestart();
  CHECK_FALSE(player.FollowsUntil([] { return EquipmentUpgradeInfoWindow::Get(); }, 20));
  CHECK(level() == 2);
}

TEST_CASE("whoever goes back from his first clothes at once is led to them again") {
  Pupil player(3, Lesson::OpenChest);
  CHECK(player.FollowsUntil([] { return EquipInfoWindow::Get(); }));
  player.Wait(1);
  REQUIRE(Tap(EquipInfoWindow::Get()->GetEquipButton()));
  REQUIRE(WaitFor(
      [] {
        BackKey::Get().Press();
        return !WearWindow::Get();
      },
      1 / 30.));
  CHECK(player.FollowsUntil([] { return RateMeWindow::Get(); }));
  CHECK(EquipmentHelper::GetXpFromEquipment(EquipmentUserStorage::Get().GetEquippedSlots().front()) > 0);
}

TEST_CASE("whoever taps a bench as the screen gets dark finds the way free") {
  Pupil player(4, Lesson::UnlockMarathon);
  REQUIRE(WaitFor([] { return TutorialHole::Get().IsTutorialHoleCut(); }, 1 / 60.));
  BubbleLayerController::Get()->SetUpgradeBubbleBench(*Manager::Get()->benches.front());
  CHECK(player.Learns());
}

TEST_CASE("whoever goes back from the boosts as they open is led to them again") {
  Pupil player(2, Lesson::FreeSkipTime);
  REQUIRE(player.FollowsUntil([] { return TutorialHole::Get().IsTutorialHoleCut(); }));
  player.Wait(1);
  REQUIRE(Tap(*player.Find("newBoostWindowButton")));
  REQUIRE(WaitFor(
      [] {
        BackKey::Get().Press();
        return ABoostWindow::Get() && ABoostWindow::Get()->IsHiding();
      },
      1 / 60.));
  CHECK(player.Learns());
}

static void OpenAnotherRelic(Pupil& player) {
  REQUIRE(player.FollowsUntil([] { return TutorialHole::Get().IsTutorialHoleCut(); }));
  player.Wait(1);
  REQUIRE(Tap(ElementOf(*LockedButtonController::Get().GetButtons(RelicWindowButton).front())));
  auto openAnother = [] {
    auto* relics = RelicWindow::Get();
    return relics && Tap(*relics->GetRelic(RelicType::ADSBoostTimeUpgrade));
  };
  REQUIRE(WaitFor(openAnother, 1 / 60.));
}

TEST_CASE("whoever opens another relic before the hand points at the right one isn't led to buy that") {
  Pupil player(4, Lesson::BannerRelicUpgrade, 2);
  OpenAnotherRelic(player);
  CHECK(player.Learns());
  CHECK(RelicHelper::GetValue(RelicType::ADSBoostTimeUpgrade) <= 0);
}

TEST_CASE("whoever buys another relic first is led to the right one, and let go if he can't pay for it") {
  for (double gemsLeft : {5, 4}) {
    CAPTURE(gemsLeft);
    Pupil player(4, Lesson::BannerRelicUpgrade, 2);
    OpenAnotherRelic(player);
    player.Wait(1);
    auto& balances = PlayerHelper::Get();
    double gems = CardShowWindow::Get()->Relic().unlockPrice + gemsLeft;
    balances.AddMoney(CurrencyType::Hard, gems - balances.MyHardProperty().Get().count, "test");
    REQUIRE(player.Tap("buyObject.button"));
    player.Wait(1);
    CardShowWindow::Get()->Hide();
    CHECK(player.Learns());
    CHECK((RelicHelper::GetValue(RelicType::HardBannerChance) > 0) == (gemsLeft == 5));
  }
}

TEST_CASE("whoever opens and closes a card before the wardrobe has quite opened learns to improve it, too") {
  Pupil player(4, Lesson::EquipmentUpgradeChanged);
  EquipmentUserStorage::Get().AddEquipment(2, 3, 3);
  REQUIRE(player.FollowsUntil([] {
    return EquipmentUserStorage::Get().HaveItem(6, 1) &&
           !WindowController::Get().AnyWindowIsOpenedOrLoading();
  }));
  player.Wait(1);
  REQUIRE(player.Tap("dock.myLockedButton", 4));
  REQUIRE(WaitFor([] { return WearWindow::Get(); }, 1 / 60.));
  REQUIRE(Tap(WearWindow::Get()->GetFirstSlot()->Rect()));
  player.Wait(0.1, 1 / 60.);
  BackKey::Get().Press();
  REQUIRE(EquipInfoWindow::Get()->IsHiding());
  CHECK(player.FollowsToTheEnd());
}

TEST_CASE("whose only chest is still in its crate can open that first") {
  Pupil player(4, Pupil::kAll);
  PlayerUserStorage::Get().OpenChest(1, 1);
  Manager::Get()->benches[1]->Install();
  player.Wait(1);
  WindowController::Get().HideAllOpenedWindows();
  TutorialController::Get()->SkipTutorial({Lesson::MergeItems});
  player.Wait(5);
  CHECK_FALSE(TutorialHole::Get().IsTutorialHoleCut());
  std::vector<SpawnedBox*> crates;
  Scene::Get().Root().CollectBelow(crates);
  REQUIRE_FALSE(crates.empty());
  for (auto* crate : crates) crate->Click();
  CHECK(player.FollowsUntil([] { return EquipmentUserStorage::Get().HaveItem(24, 2); }));
}

TEST_CASE("without a chest that can be opened here, the clothes lie in the wardrobe") {
  for (auto lesson : {Lesson::OpenChest, Lesson::MergeItems, Lesson::EquipmentUpgradeChanged}) {
    CAPTURE(NameOf(lesson));
    constexpr int kOfTheStory = 51;
    Pupil player(4, lesson, 1, Pupil::kNewYear, kOfTheStory);
    if (lesson == Lesson::EquipmentUpgradeChanged) EquipmentUserStorage::Get().AddEquipment(2, 3, 3);
    CHECK(player.Learns());
    CHECK(PlayerUserStorage::Get().GetChestsInStockCount(kOfTheStory) == 1);
  }
}

TEST_CASE("beyond the third restaurant the first lesson on clothes takes nothing out of a good chest") {
  constexpr int kGood = 3;
  Pupil player(4, Lesson::OpenChest, 1, Pupil::kNewYear, kGood);
  CHECK(player.FollowsUntil([] { return EquipmentUserStorage::Get().HaveItem(6, 2); }));
  CHECK(EquipmentUserStorage::Get().GetNotTemporaryClothes().size() > 3);
}

TEST_CASE("levels of clothes that cost gems are paid back once, and a chest shows the new way") {
  Pupil player(4, Lesson::EquipmentUpgradeChanged);
  EquipmentUserStorage::Get().AddEquipment(2, 3, 3);
  EquipmentUserStorage::Get().AddEquipment(4, 3, 5);
  auto Gems = [] { return PlayerUserStorage::Get().GetHard().count; };
  double before = Gems();
  CHECK(player.FollowsUntil([] { return HardRefundWindow::Get(); }));
  CHECK(Gems() == before + (2 * 3 + 2) + (4 * 3 + 6 * 2));
  before = Gems();
  player.KillAndRestart();
  CHECK(player.FollowsUntil([] { return ChestWindow::Get() || HardRefundWindow::Get(); }));
  CHECK_FALSE(HardRefundWindow::Get());
  CHECK(player.FollowsToTheEnd());
  auto& pieces = EquipmentUserStorage::Get().GetDataOrCreateNew(3, false)->elements;
  CHECK(std::ranges::any_of(
      pieces, [](auto& piece) { return EquipmentHelper::GetXpFromEquipment(piece.get()) > 0; }));
}

TEST_CASE("three equal pieces come out of a chest and become one") {
  Pupil player(4, Lesson::MergeItems);
  REQUIRE(player.FollowsUntil(WearWindow::Get));
  constexpr int kHand = 2;  // where they lie
  CHECK(WearWindow::Get()->Owner().FindBelow<WearTabsController>()->SelectedTabIndex() == kHand);
  CHECK(player.Learns());
  CHECK(EquipmentUserStorage::Get().HaveItem(24, 2));
}

TEST_CASE(
    "whoever has put others on the table before the hand points at the three merges those all the same") {
  constexpr int kFan = 10;
  Pupil player(4, Lesson::MergeItems);
  for (int i = 0; i < 3; ++i) EquipmentUserStorage::Get().AddEquipment(kFan);
  auto isLedToWardrobe = [] {
    return EquipmentUserStorage::Get().HaveItem(24, 1) && !ChestWindow::Get() &&
           TutorialHole::Get().IsTutorialHoleCut();
  };
  REQUIRE(player.FollowsUntil(isLedToWardrobe));
  player.Wait(1);
  REQUIRE(Tap(ElementOf(*LockedButtonController::Get().GetButtons(WearWindowButton).front())));
  auto choosesFan = [] {
    auto* wardrobe = WearWindow::Get();
    if (!wardrobe) return false;
    if (!wardrobe->NeedSetClickedState()) Tap(*wardrobe->NewToMergeButtonRect);
    auto* card = wardrobe->GetMergeItemByIndex(0);
    return card && Tap(card->Rect()) && wardrobe->upgradeWidget->MergeData();
  };
  REQUIRE(WaitFor(choosesFan, 1 / 60.));
  CHECK(player.Learns());
  CHECK(EquipmentUserStorage::Get().HaveItem(24, 2));
}

TEST_CASE("the gift basket is found in its tray") {
  Pupil player(3, Lesson::ThreeDaysReward);
  CHECK(player.Learns());
  CHECK(PlayerUserStorage::Get().GetThreeDaysRewardFirstGetTime() != 0);
}

TEST_CASE("a relic brings gems that pass by, and the first ones cost no video") {
  Pupil player(4, Lesson::BannerRelicUpgrade, 2);
  AdCooldownUserStorage::Get().SetTime(AdType::Banner, 100);  // from before there was a tutorial
  OutsideWorld::Get().watchesToEnd = false;
  CHECK(player.FollowsToTheEnd());
  CHECK(RelicHelper::GetValue(RelicType::HardBannerChance) > 0);
  CHECK(AdCooldownUserStorage::Get().GetTime(AdType::Banner) > 100);
}

TEST_CASE("a dish of the day can be chosen from three") {
  Pupil player(3, Lesson::UnlockDishOfTheDay, 3);
  CHECK(player.Learns());
}

TEST_CASE("today's gift is taken from the calendar, and nobody must see a video to its end") {
  Pupil player(4, Lesson::UnlockMarathon);
  OutsideWorld::Get().watchesToEnd = false;
  REQUIRE(player.FollowsUntil([] { return MarathonWindow::Get(); }));
  player.Wait(1);
  for (bool isThere : {false, true}) {  // somebody calls him; the gift is still shown to him then
    Application::Get().SetFocus(isThere);
    player.Wait(1);
  }
  CHECK(player.FollowsToTheEnd());
  CHECK(PlayerUserStorage::Get().GetPlayerMarathon().rewardReceived);
  CHECK_FALSE(PlayerUserStorage::Get().GetPlayerMarathon().adRewardReceived);
  player.Wait(1);
  CHECK(TurnOnNotificationWindow::Get());
}

TEST_CASE("the wheel turns for nothing") {
  Pupil player(5, Lesson::UnlockWheelOfFortune);
  CHECK(player.Learns());
}

TEST_CASE("the staff gets a uniform, and the season is explained") {
  constexpr double kDecember = 1796860800;  // of 2026, in a season
  Pupil player(5, Lesson::BattlePass, 1, kDecember);
  CHECK(player.FollowsUntil([] { return ThreeStepInfoWindow::Get(); }));
  CHECK(player.HasLearnt(Lesson::BattlePass));
  CHECK(StaffSkinsUserStorage::Get().GetData().equippedId == StaffSkinsTab::kCat);
}

TEST_CASE("a game that ends in the middle of a lesson goes on with it") {
  using enum Lesson;
  struct Row {
    int restaurant;
    Lesson lesson;
  };
  for (auto [restaurant, lesson] : {Row{3, OpenChest},
                                    {4, EquipmentUpgradeChanged},
                                    {3, ThreeDaysReward},
                                    {4, BannerRelicUpgrade},
                                    {3, UnlockDishOfTheDay},
                                    {4, UnlockMarathon},
                                    {4, MergeItems},
                                    {5, BattlePass},
                                    {5, UnlockWheelOfFortune}}) {
    CAPTURE(NameOf(lesson));
    Pupil player(restaurant, lesson, 3);
    while (lesson == ThreeDaysReward && Manager::Get()->benches.front()->Lvl() < 15)
      Manager::Get()->benches.front()->Upgrade();
    player.isKilled = true;
    CHECK(player.Learns());
  }
}

TEST_CASE("whoever comes from before the tutorial is taught what he needs, wherever he is") {
  using enum Lesson;
  struct Row {
    int restaurant;
    std::vector<Lesson> lessons;  // up to those that wait until he has come further there
  };
  for (auto& [restaurant, lessons] :
       {Row{2, {QuestsOpen, InstallBenchSecondLevel, FreeSkipTime}},
        {3, {OpenChest, EquipmentUpgradeChanged, ThreeDaysReward, BannerRelicUpgrade, UnlockDishOfTheDay}},
        {4,
         {OpenChest, EquipmentUpgradeChanged, BannerRelicUpgrade, UnlockDishOfTheDay, UnlockMarathon,
          UnlockOther, MergeItems}},
        {6,
         {OpenChest, EquipmentUpgradeChanged, BannerRelicUpgrade, UnlockDishOfTheDay, UnlockMarathon,
          UnlockOther, MergeItems, BattlePass, UnlockWheelOfFortune}}}) {
    CAPTURE(restaurant);
    Pupil player(restaurant, Pupil::kAll, 3);
    for (auto lesson : lessons) {
      CAPTURE(NameOf(lesson));
      CHECK(player.Newcomer::Learns(lesson));
    }
  }
}
