// Every window is opened in the running game, seen (with PICTURES) and closed again.
#include <functional>
#include <map>

#include <doctest/doctest.h>

#include "comics/StoryComics.h"
#include "comics/StudioComicsWindow.h"
#include "days/MarathonWindow.h"
#include "days/ThreeDaysRewardWindow.h"
#include "days/WheelOfFortuneWindow.h"
#include "developers/CheatWindow.h"
#include "developers/InertialSettingsWindow.h"
#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "equipment/chests/ChestWindow.h"
#include "equipment/chests/ThreeChestWindow.h"
#include "equipment/clothes/AutoMergeSelectWindow.h"
#include "equipment/clothes/AutoMergeSplashWindow.h"
#include "equipment/clothes/EquipInfoWindow.h"
#include "equipment/clothes/EquipUpgradeWindow.h"
#include "equipment/clothes/ExperienceWindows.h"
#include "equipment/clothes/MergeWindows.h"
#include "equipment/clothes/PlayerWearBonusesInfo.h"
#include "equipment/clothes/WearBonusInfoWindow.h"
#include "equipment/clothes/WearWindow.h"
#include "equipment/relics/CollectionsWindow.h"
#include "equipment/relics/RelicWindow.h"
#include "equipment/skins/SkinWindows.h"
#include "events/TokenToHardExchangeWindow.h"
#include "events/calendar/EventInfoWindow.h"
#include "events/calendar/EventSplashWindow.h"
#include "events/progress/windows/ProgressEventAdditionalPurchaseWindow.h"
#include "events/progress/windows/ProgressEventEntranceWindow.h"
#include "events/progress/windows/ProgressEventInvestorLevelWindow.h"
#include "events/progress/windows/ProgressEventInvestorWindow.h"
#include "events/progress/windows/ProgressEventLeaderBoardRewardWindow.h"
#include "events/progress/windows/ProgressEventManagerCollectionWindow.h"
#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "events/progress/windows/ProgressEventRewardWindow.h"
#include "events/progress/windows/ProgressEventStageWindow.h"
#include "events/seasonal/SecondaryEventGiftsWindow.h"
#include "events/seasonal/SecondaryEventInfoWindow.h"
#include "events/seasonal/SecondaryEventWindow.h"
#include "game/RunSeason.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/events/progress/ProgressEventInvestorController.h"
#include "game/money/TokenUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleStorage.h"
#include "hud/HardPopupWindow.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/ClickManager.h"
#include "map/LevelSplash.h"
#include "map/MapWindow.h"
#include "map/NextLevelWindow.h"
#include "quests/QuestWindow.h"
#include "rating/RateMeWindow.h"
#include "reminders/TurnOnNotificationWindow.h"
#include "season/BattlePassOpenWindowContext.h"
#include "settings/AccountConnectWindow.h"
#include "settings/AccountSelectWindow.h"
#include "settings/AccountWarningWindow.h"
#include "settings/SettingsWindow.h"
#include "settings/SupportWindow.h"
#include "shop/AFKWindow.h"
#include "shop/BuyHardWindow.h"
#include "shop/ChestPreviewWindow.h"
#include "shop/boosts/BoostInfoWindow.h"
#include "shop/boosts/BoostWindow.h"
#include "shop/boosts/CancelDishWindow.h"
#include "shop/moneybox/MoneyBoxOfferWindows.h"
#include "shop/offers/PlainOfferWindows.h"
#include "shop/offers/ShopOfferController.h"
#include "shop/subscription/SubscriptionWindow.h"
#include "shop/window/ShopWindow.h"
#include "stories/Player.h"
#include "ui/ContentLoadingWarningWindow.h"
#include "ui/InterstitialWindow.h"
#include "ui/loader/LoaderWindow.h"
#include "ui/messages/ConfirmationWindow.h"
#include "ui/messages/InfoWindow.h"
#include "ui/messages/LicenseWindow.h"
#include "ui/messages/MessageWindow.h"
#include "ui/messages/NoInternetWindow.h"
#include "ui/messages/OkInfoWindow.h"
#include "ui/messages/StepsInfoWindow.h"
#include "ui/messages/UpdateWindow.h"
#include "upgrades/UpgradeWindow.h"
#include "visitors/InvestorWindow.h"
#include "visitors/StaffWindow.h"

namespace {

constexpr auto kNow = WindowPriority::FromClick;
const InfoStep kStep{"gem-stone", 457};

// A hat of grade 3, the player's best; others lie in the wardrobe.
EquipmentUserDataElement& Hat() {
  auto& wardrobe = EquipmentUserStorage::Get();
  if (auto* hat = wardrobe.GetData(3, 3, 1)) return *hat;
  for (int i = 0; i < 9; ++i) wardrobe.AddEquipment(1 + i % 8, 1 + i % 2);
  for (int id : {4, 5, 11}) wardrobe.AddEquipment(id, id).equiped = true;
  auto& hat = wardrobe.AddEquipment(3, 3);
  hat.equiped = true;
  return hat;
}
const SecondaryEventScheduleData& Season() {
  return *SecondaryEventsScheduleStorage::Get().GetObjectByID(900);
}
// With a season that runs, and a player who has come far in it.
BattlePassOpenWindowContext& SeasonPass() {
  auto& season = Scene::Get().Services().Get<CurrentBattlePass>();
  if (!season.Record()) season.Records().CreateBattlePassUserData(1, 10);
  season.Record()->currentLevel = 12;
  return Scene::Get().Services().Get<BattlePassOpenWindowContext>();
}
const ShopOfferData& Offer(int id) { return *ShopOfferStorage::Get().GetObjectByID(id); }

const std::map<std::string, std::function<void()>, std::less<>> kWindows{
    {"AFKWindow", [] { AFKWindow::Show(3600, 7200, 8426, kNow); }},
    {"AccountConnectWindow", [] { AccountConnectWindow::Show(kNow).Forget(); }},
    {"AccountSelectWindow",
     [] {
       AccountSelectWindow::ShowAsync({.uid = "7f3ka92mx", .utime = 1767225600, .city = 2, .level = 5}, kNow)
           .Forget();
     }},
    {"AccountWarningWindow",
     [] { AccountWarningWindow::ShowAsync(AccountWarningWindowState::Delete, kNow).Forget(); }},
    {"BattlePassWindowView", [] { SeasonPass().ShowBattlePassWindow(false).Forget(); }},
    {"BpBuyPointWindowView", [] { SeasonPass().ShowBuyPointWindow().Forget(); }},
    {"BpBuyPremiumWindowView", [] { SeasonPass().ShowBuyPremiumWindow(BattlePassTrack::Elite).Forget(); }},
    {"BpLastChanceWindowView",
     [] { SeasonPass().TryShowBattlePassLastChanceWindowAndWaitClosing().Forget(); }},
    {"BpRewardWindowView",
     [] {
       SeasonPass()
           .TryShowBattlePassRewardWindowAndWaitClosing({std::make_shared<ChestReward>(3, 2)})
           .Forget();
     }},
    {"BoostInfoWindow", [] { BoostInfoWindow::ShowAsync(kNow).Forget(); }},
    {"BoostWindow", [] { BoostWindow::ShowAsync(kNow).Forget(); }},
    {"CancelDishWindow", [] { CancelDishWindow::ShowAsync(kNow).Forget(); }},
    {"AdSkipOfferWindow", [] { ShopOfferController::ShowOfferWindow(Offer(2), true); }},
    {"BuyHardWindow", [] { BuyHardWindow::ShowAsync(CurrencyType::Hard, 60, kNow).Forget(); }},
    {"ChestWindow",
     [] {
       ChestHelper::AddChest(1, 2, false);
       ChestWindow::Show({.chest = ChestStorage::Get().GetObjectByID(1)});
     }},
    {"CheatWindow", [] { CheatWindow::Show(kNow); }},
    {"Comics3Window", [] { Comics3Window::ShowAsync(kNow).Forget(); }},
    {"Comics4Window", [] { Comics4Window::ShowAsync(kNow).Forget(); }},
    {"ConfirmationWindow", [] { ConfirmationWindow::ShowAsync(2167, {}, kNow).Forget(); }},
    {"ChestPreviewWindow", [] { ChestPreviewWindow::ShowAsync({.chestId = 2}, kNow).Forget(); }},
    {"ContentLoadingWarningWindow",
     [] { ContentLoadingWarningWindow::ShowAsync({"lantern-hill"}, 3 << 20, true, kNow).Forget(); }},
    {"DefaultOfferWithImage", [] { DefaultOfferWithImage::Show(Offer(1), kNow).Forget(); }},
    {"EventInfoWindow", [] { EventInfoWindow::ShowAsync(kNow).Forget(); }},
    {"EventSplashWindow",
     [] {
       Give<EventScheduleStorage>(R"([{"id": 900, "cityNom": 102, "startTimeDate": "2025-12-01 00:00:00",
                                       "endTimeDate": "2026-03-01 00:00:00"}])");
       EventSplashWindow::ShowAsync(kNow).Forget();
     }},
    {"FourStepInfoWindow",
     [] { FourStepInfoWindow::ShowAsync(750, {kStep, kStep, kStep, kStep}, {}, kNow).Forget(); }},
    {"HardPopupWindow", [] { HardPopupWindow::ShowAsync(kNow).Forget(); }},
    {"InertialSettingsWindow", [] { InertialSettingsWindow::ShowAsync(kNow).Forget(); }},
    {"InfoWindow", [] { InfoWindow::ShowAsync({.infoId = 1}, kNow).Forget(); }},
    {"InvestorWindow", [] { InvestorWindow::ShowAsync(kNow).Forget(); }},
    {"InterstitialWindow", [] { InterstitialWindow::ShowAsync({}, kNow).Forget(); }},
    {"LicenseWindow", [] { LicenseWindow::ShowAsync(kNow).Forget(); }},
    {"LevelSplashWindow", [] { LevelSplashWindow::ShowAsync(true, nullptr, kNow).Forget(); }},
    {"LevelSplashWindowWithFood", [] { LevelSplashWindowWithFood::ShowAsync(true, nullptr, kNow).Forget(); }},
    {"LoaderWindow", [] { LoaderWindow::Show(ELoaderAppearanceReason::None); }},
    {"MapWindow", [] { MapWindow::ShowAsync(false, kNow).Forget(); }},
    {"MarathonWindow", [] { MarathonWindow::ShowAsync(kNow).Forget(); }},
    {"MessageWindow", [] { MessageWindow::Show("The oven is hot", "Good", "Bad", {}, {}, kNow); }},
    {"MoneyBoxLevelsOfferWindow",
     [] {
       auto& boxes = MoneyBoxController::Get();
       TokenUserStorage::Get().AddToken(boxes.GetCurrentLevelConfig().tokenId, 45);
       boxes.ShowWindow(true, kNow);
     }},
    {"MoneyBoxOfferWindow", [] { MoneyBoxOfferWindow::ShowAsync(kNow).Forget(); }},
    {"NextLevelWindow", [] { NextLevelWindow::ShowAsync(kNow).Forget(); }},
    {"NoInternetWindow", [] { NoInternetWindow::ShowAsync(kNow).Forget(); }},
    {"OkInfoWindow", [] { OkInfoWindow::ShowAsync(2166, kNow).Forget(); }},
    {"ProgressEventAdditionalPurchaseWindow",
     [] { ProgressEventAdditionalPurchaseWindow::ShowAsync(1, {.tokens = 10, .cards = 3}, kNow).Forget(); }},
    {"ProgressEventEntranceWindow", [] { ProgressEventEntranceWindow::ShowAsync(kNow).Forget(); }},
    {"ProgressEventInvestorLevelWindow", [] { ProgressEventInvestorLevelWindow::ShowAsync(kNow).Forget(); }},
    {"ProgressEventInvestorWindow",
     [] {
       ProgressEventInvestorController::Arrive();
       ProgressEventInvestorWindow::ShowAsync(kNow).Forget();
     }},
    {"ProgressEventLeaderBoardRewardWindow",
     [] { ProgressEventLeaderBoardRewardWindow::ShowAsync(kNow).Forget(); }},
    {"ProgressEventManagerCollectionWindow",
     [] { ProgressEventManagerCollectionWindow::ShowAsync(kNow).Forget(); }},
    {"ProgressEventManagerWindow", [] { ProgressEventManagerWindow::ShowAsync(6, true, kNow).Forget(); }},
    {"ProgressEventRewardWindow",
     [] {
       auto prizes = ProgressEventStorage::Get().GetRewardsByIdAndStage(1, 10);
       ProgressEventRewardWindow::ShowAsync(prizes, kNow).Forget();
     }},
    {"ProgressEventStageWindow", [] { ProgressEventStageWindow::ShowAsync(kNow).Forget(); }},
    {"QuestWindow", [] { QuestWindow::ShowAsync(kNow).Forget(); }},
    {"SecondaryEventGiftsWindow",
     [] {
       RunSeason({1});
       SecondaryEventGiftsWindow::ShowAsync(Season(), kNow).Forget();
     }},
    {"SecondaryEventInfoWindow",
     [] {
       RunSeason({1});
       SecondaryEventInfoWindow::ShowAsync(Season(), kNow).Forget();
     }},
    {"SecondaryEventWindow",
     [] {
       RunSeason({1});
       SecondaryEventWindow::ShowAsync(Season(), kNow).Forget();
     }},
    {"SecondComicsWindow", [] { SecondComicsWindow::ShowAsync(kNow).Forget(); }},
    {"SettingsWindow", [] { SettingsWindow::ShowAsync(kNow, false).Forget(); }},
    {"ShopWindow",
     [] {
       LockedButtonController::Get().OpenButtonSilently(TutorialUnlockButtonType::ShopButton);
       ShopWindow::Show();
     }},
    {"SpecialOfferWindow", [] { ShopOfferController::ShowOfferWindow(Offer(8), true); }},
    {"StaffWindow", [] { StaffWindow::ShowAsync(kNow).Forget(); }},
    {"StartComicsWindow", [] { StartComicsWindow::Show(kNow).Forget(); }},
    {"StarterPackOfferWindow", [] { ShopOfferController::ShowOfferWindow(Offer(3), true, true); }},
    {"StudioComicsWindow", [] { StudioComicsWindow::ShowAsync(kNow).Forget(); }},
    {"SubscriptionWindow", [] { SubscriptionWindow::ShowAsync(kNow).Forget(); }},
    {"SupportWindow", [] { SupportWindow::Show(kNow).Forget(); }},
    {"ThreeDaysRewardWindow", [] { ThreeDaysRewardWindow::ShowAsync(kNow).Forget(); }},
    {"ThreeStepInfoWindow", [] { ThreeStepInfoWindow::Show(460, {kStep, kStep, kStep}, {}, kNow).Forget(); }},
    {"UpgradeWindow", [] { UpgradeWindow::ShowAsync(kNow).Forget(); }},
    {"AutoMergeSplashWindow",
     [] { AutoMergeSplashWindow::ShowAsync({&Hat(), &Hat(), &Hat(), &Hat()}, kNow).Forget(); }},
    {"EquipmentUpgradeInfoWindow", [] { EquipmentUpgradeInfoWindow::ShowAsync(kNow).Forget(); }},
    {"HardRefundWindow", [] { HardRefundWindow::ShowAsync(12.7, kNow).Forget(); }},
    {"AutoMergeSelectWindow", [] { AutoMergeSelectWindow::ShowAsync(kNow).Forget(); }},
    {"EquipInfoWindow", [] { EquipInfoWindow::ShowAsync(Hat(), false, kNow).Forget(); }},
    {"EquipUpgradeConfirmationWindow",
     [] { EquipUpgradeConfirmationWindow::ShowAsync({&Hat()}, [] {}, kNow).Forget(); }},
    {"EquipUpgradeWindow", [] { EquipUpgradeWindow::ShowAsync(Hat(), kNow).Forget(); }},
    {"MergeInfoWindow", [] { MergeInfoWindow::ShowAsync(kNow).Forget(); }},
    {"MergeSplashWindow", [] { MergeSplashWindow::ShowAsync(Hat(), {Hat(), Hat(), Hat()}, kNow).Forget(); }},
    {"PlayerWearBonusesInfo", [] { PlayerWearBonusesInfo::ShowAsync(kNow).Forget(); }},
    {"WearBonusInfoWindow", [] { WearBonusInfoWindow::ShowAsync(Hat(), 4, true, kNow).Forget(); }},
    {"WearWindow", [] { (Hat(), WearWindow::ShowAsync(kNow)).Forget(); }},
    {"CardShowWindow",
     [] { RelicWindow::ShowWithOpenedRelic(kNow, *RelicStorage::Get().GetObjectByID(1)).Forget(); }},
    {"CollectionsWindow", [] { CollectionsWindow::Show(kNow).Forget(); }},
    {"RateMeWindow", [] { RateMeWindow::ShowAsync(kNow).Forget(); }},
    {"RelicAlternativeWindow", [] { RelicWindow::ShowAsync(kNow).Forget(); }},
    {"RelicWindow",
     [] {
       PlayerUserStorage::Get().GetData().relicsAreAlternative = false;  // the next to ask still hears that
       RelicWindow::ShowAsync(kNow).Forget();
     }},
    {"SkinInfoWindow", [] { SkinInfoWindow::ShowAsync(2, kNow).Forget(); }},
    {"SkinReceivedWindow", [] { SkinReceivedWindow::ShowAsync(2, kNow).Forget(); }},
    {"ThanksForYourOpinionWindow", [] { ThanksForYourOpinionWindow::Show(kNow).Forget(); }},
    {"ThreeChestWindow", [] { ThreeChestWindow::Show(1, kNow); }},
    {"TokenToHardExchangeWindow",
     [] {
       Currency tokens(CurrencyType::EventToken, 960);
       TokenToHardExchangeWindow::ShowAsync(tokens, 24, [] {}, kNow).Forget();
     }},
    {"TurnOnNotificationWindow", [] { TurnOnNotificationWindow::ShowAsync(kNow).Forget(); }},
    {"UpdateWindow", [] { UpdateWindow::ShowAsync(false, kNow).Forget(); }},
    {"WheelOfFortuneWindow", [] { WheelOfFortuneWindow::ShowAsync(kNow).Forget(); }},
    {"X2OfferWindow", [] { ShopOfferController::ShowOfferWindow(Offer(4), true, true); }},
    {"X4OfferWindow", [] { ShopOfferController::ShowOfferWindow(Offer(6), true); }},
};

}  // namespace

TEST_CASE("every window opens, and closes") {
  Player player;
  auto& windows = WindowController::Get();
  for (auto& [name, open] : kWindows) {
    CAPTURE(name);
    open();
    REQUIRE(WaitFor([&] { return windows.ActiveWindow() && !windows.AnyWindowIsLoading(); }, 1 / 30.));
    player.Wait(1);
    auto* window = windows.ActiveWindow();
    REQUIRE(window);
    CHECK(window->Type().name == name);
    CHECK(window->windowState() == WindowState::Showed);
    player.Look("window " + name);
    windows.HideAllOpenedWindows();
    player.Wait(1);
    CHECK_FALSE(windows.AnyWindowIsOpened());
  }
}

TEST_CASE("developers try out how the camera glides") {
  Player player;
  auto& camera = *ClickManager::Get();
  float before = camera.DeltaStop;
  InertialSettingsWindow::ShowAsync(kNow).Forget();
  REQUIRE(player.WaitToSee("inertionTime"));
  player.Wait(1);
  CHECK(player.Reads("deltaStop.inputText") == "5");
  auto Write = [&](const char* field, const char* text) {
    player.Find(field)->Find<TextField>()->SetText(text);
  };
  Write("inertionTime.inputText", "2.5");
  Write("deltaStop.inputText", "abc");
  WindowController::Get().ActiveWindow()->Hide();
  player.Wait(1);
  CHECK(camera.InertionTime == 2.5f);
  CHECK(camera.DeltaStop == before);
}

TEST_CASE("no window is forgotten above") {
  Run run;
  for (auto name : ComponentType::Names()) {
    bool isWindow = dynamic_cast<BaseWindow*>(ComponentType::Find(name)->create().get());
    bool hasTemplate = Content::Get().Has(name);
    CHECK_MESSAGE((!isWindow || !hasTemplate || kWindows.contains(name)), name, " needs a line in kWindows");
  }
}
