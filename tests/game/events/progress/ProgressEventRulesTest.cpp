#include "game/GiveRows.h"
#include "game/RestOfTheGame.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventInvestorController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"

namespace Managers = MainProgressEventManagerController;
namespace Stages = ProgressEventStageController;
namespace Investor = ProgressEventInvestorController;

namespace {

// An event with managers, stages and an investor.
struct PlayedEvent {
  TestHome home;
  RestOfTheGame game;

  PlayedEvent() { Start(); }

  void StartAgain() {
    home.Restart();
    Start();
  }

  void Start() {
    Give<ProgressEventStorage>(R"([{"id":0,"investorId":1,"cardToHardAddPurchaseCoef":2,
        "tokenToHardAddPurchaseCoef":0.25,"stages":[{"stage":1,"maxProgress":100},{"stage":2,"maxProgress":50}]}])");
    Give<ProgressEventInvestorStorage>(R"([{"id":1,"changeLevelCooldownS":60,"levels":[
        {"level":1,"rewardForUpgradeCount":3,"tokenCount":5,"cooldownS":300,"hardPrice":1},
        {"level":2,"rewardForUpgradeCount":1,"tokenCount":10,"cooldownS":400,"hardPrice":4}]}])");
    std::string levels =
        R"("maxLevel":3,"levels":[{"cardCost":10,"tokenCost":50},{"cardCost":4,"tokenCost":0},{}])";
    auto manager = [&](int id, int type, int automatedLevel, const std::string& characteristics) {
      Give<ProgressEventManagerStorage>(fmt::format(
          R"([{{"id":{},"type":{},"automatedLevel":{},"automationCost":300,{},"characteristics":[{}]}}])", id,
          type, automatedLevel, levels, characteristics));
    };
    manager(1, 1, 2, R"({"type":1,"levelsValue":[1.25,3,4]})");
    manager(2, 3, -1, R"({"type":5,"levelsValue":[1.5,2,3]})");
    manager(3, 3, -1, R"({"type":5,"levelsValue":[2,5,6]})");
    manager(4, 2, -1, R"({"type":2,"levelsValue":[1.75,2,3]})");
    manager(5, 4, -1, R"({"type":3,"levelsValue":[7,8,9]},{"type":4,"levelsValue":[600,500,400]})");
    PlayEvent(EEventType::Progress);
    PlayerUserStorage::Get().InitItems();
    LevelUserStorage::Get().InitItems();
    ProgressEventUserStorage::Get().InitItems();
    ProgressEventManagerUserStorage::Get().InitItems();
    ProgressEventInvestorUserStorage::Get().InitItems();
    PlayerHelper::Get().Init();
    LevelHelper::Get().Init();
  }

  static auto& Manager(int id) { return *ProgressEventManagerUserStorage::Get().GetById(id); }
  static double Tokens() { return PlayerUserStorage::Get().GetEventTokens().count; }
  static void GiveMoney(CurrencyType type, double count) {
    PlayerHelper::Get().AddMoney(type, count, "test");
  }
};

}  // namespace

TEST_CASE_FIXTURE(PlayedEvent, "first cards hire a manager, further ones and tokens raise his level") {
  CHECK_FALSE(Managers::TryUpgrade(1));
  Managers::AddCards(1, 5, "Chest", 8);
  Managers::AddCards(1, 3, "Chest", 8);
  CHECK(Manager(1).Level() == 1);
  CHECK(Manager(1).CardCount() == 8);
  GiveMoney(CurrencyType::EventToken, 40);
  GiveMoney(CurrencyType::Hard, 10);

  CHECK_FALSE(Managers::TryUpgrade(1));
  auto missing = Managers::MissingForUpgrade(1);
  CHECK(missing.tokens == 10);
  CHECK(missing.cards == 2);
  CHECK(Managers::PriceOf(missing) == 6);  // the half goes
  CHECK(Managers::PriceOf({.tokens = 1}) == 1);
  CHECK(Managers::TryBuy(1, missing));
  CHECK(PlayerHelper::Get().MyHardProperty().Get().count == 4);
  CHECK(Managers::TryUpgrade(1));
  CHECK(Manager(1).Level() == 2);
  CHECK(Manager(1).CardCount() == 0);
  CHECK(Tokens() == 0);

  CHECK_FALSE(Managers::TryBuy(1, Managers::MissingForUpgrade(1)));  // 4 cards for 8 gems
  CHECK(Manager(1).CardCount() == 0);
  CHECK(PlayerHelper::Get().MyHardProperty().Get().count == 4);

  Managers::SetManagerLevel(1, 99);
  CHECK(Manager(1).Level() == 3);
  CHECK_FALSE(Managers::MissingForUpgrade(1).IsAny());
  CHECK_FALSE(Managers::TryUpgrade(1));
}

TEST_CASE_FIXTURE(PlayedEvent,
                  "a local manager runs his station alone once that was paid, from his level for it on") {
  LevelHelper::Get().AddMoney(500);
  Managers::AddCards(1, 1, "Chest");
  CHECK_FALSE(Managers::TryAutomate(1));
  int level = 0;
  SUBCASE("") { level = 2; }
  SUBCASE("") { level = 3; }
  Managers::SetManagerLevel(1, level);
  CHECK(Managers::IsAutomationOffered(1));
  CHECK(Managers::TryAutomate(1));
  CHECK_FALSE(Managers::TryAutomate(1));
  StartAgain();
  CHECK(Managers::IsLocalManagerAutomated(1));
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0) == 200);
}

TEST_CASE_FIXTURE(PlayedEvent, "what can be paid for a manager: his station comes before his next level") {
  using enum Managers::Step;
  GiveMoney(CurrencyType::EventToken, 50);
  Managers::AddCards(1, 9, "Chest");
  CHECK(Managers::AffordableStep(1) == None);
  Managers::AddCards(1, 1, "Chest");
  CHECK(Managers::AffordableStep(1) == Upgrade);
  CHECK(Managers::TryUpgrade(1));
  Managers::AddCards(1, 4, "Chest");
  CHECK(Managers::CanUpgradeManager(1));
  CHECK(Managers::AffordableStep(1) == None);
  LevelHelper::Get().AddMoney(300);
  CHECK(Managers::AffordableStep(1) == Automate);
  CHECK(Managers::TryAutomate(1));
  CHECK(Managers::AffordableStep(1) == Upgrade);
}

TEST_CASE_FIXTURE(PlayedEvent, "hired managers multiply income and speed") {
  CHECK(Managers::GetLocalIncomeCoefWithGlobal(1) == 1);
  CHECK(Managers::GetGlobalAccelerationCoef() == 1);
  for (int id : {1, 2, 3, 4}) Managers::AddCards(id, 1, "Chest");
  CHECK(Managers::GetGlobalIncomeCoef() == 3);
  CHECK(Managers::GetLocalIncomeCoefWithGlobal(1) == 3.75);
  CHECK(Managers::GetGlobalAccelerationCoef() == 1.75);
}

TEST_CASE_FIXTURE(PlayedEvent,
                  "a manager who produces fills his store when his time is up, also while nobody plays") {
  Managers::AddCards(5, 1, "Chest");
  Time::DriveByHand(RestOfTheGame::kNow + 599);
  Managers::Produce(5);
  CHECK(Manager(5).GoodCount() == 0);
  StartAgain();
  Time::DriveByHand(RestOfTheGame::kNow + 600);
  Managers::Produce(5);
  CHECK(Manager(5).GoodCount() == 7);
}

TEST_CASE_FIXTURE(PlayedEvent, "a stage ends with its goal, and what goes beyond is lost") {
  auto isAt = [](int stage, double progress) {
    auto& track = ProgressEventUserStorage::Get().GetData();
    return track.Stage() == stage && track.StageProgress() == progress;
  };
  Stages::AddProgress(90);
  CHECK(isAt(1, 90));
  Stages::AddProgress(30);
  CHECK(isAt(2, 0));
  StartAgain();
  CHECK(isAt(2, 0));
  PlayEvent(EEventType::Default);
  Stages::AddProgress(10);
  CHECK(isAt(2, 0));
  PlayEvent(EEventType::Progress);
  Stages::AddProgress(1000);
  CHECK(isAt(3, 0));
  CHECK(Stages::IsComplete());
  Stages::AddProgress(10);
  CHECK(isAt(3, 0));
}

TEST_CASE_FIXTURE(PlayedEvent, "no stage is filled after the event, even if the player only looks away") {
  Utility::ResetTimeDiffServer();
  Stages::AddProgress(10);
  auto& track = ProgressEventUserStorage::Get().GetData();
  CHECK(track.StageProgress() == 10);
  Time::DriveByHand(EventScheduleController::Get().CurrentEvent()->EndTime());
  Stages::AddProgress(10);
  CHECK(track.StageProgress() == 10);
}

TEST_CASE_FIXTURE(PlayedEvent, "the investor gives tokens, then needs time, and gives more with each level") {
  int now = RestOfTheGame::kNow;
  auto wait = [&](int seconds) { Time::DriveByHand(now += seconds); };
  auto isNextAfter = [&](int seconds) {
    return Investor::GetRecord().RewardAvailableTime() == now + seconds;
  };
  wait(1);
  CHECK_FALSE(Investor::IsRewardAvailable());  // he hasn't come
  Investor::Arrive();
  CHECK_FALSE(Investor::IsRewardAvailable());
  wait(1);
  CHECK(Investor::TryGetRewardByHard() == 0);
  CHECK(isNextAfter(-1));
  GiveMoney(CurrencyType::Hard, 1);
  CHECK(Investor::TryGetRewardByHard() == 5);
  CHECK(isNextAfter(300));
  CHECK(Investor::TryGetRewardByAd() == 0);
  wait(301);
  CHECK(Investor::TryGetRewardByAd() == 5);
  wait(301);
  CHECK(Investor::TryGetRewardByAd() == 5);
  CHECK(Investor::GetRecord().Level() == 2);
  CHECK(isNextAfter(60));
  for (int i = 0; i < 2; ++i) {
    wait(401);
    CHECK(Investor::TryGetRewardByAd() == 10);
    CHECK(isNextAfter(400));
    CHECK(Investor::GetRecord().Level() == 2);
    CHECK(Investor::GetRecord().CurrentProgress() == 0);
  }
  CHECK(Tokens() == 35);
}
