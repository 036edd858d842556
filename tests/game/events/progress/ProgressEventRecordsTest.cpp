#include <doctest/doctest.h>

#include "game/RestOfTheGame.h"
#include "game/events/progress/ProgressEventInvestorUserStorage.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"

TEST_CASE("an event's stage tells what changes, and is written") {
  TestHome home;
  auto& storage = ProgressEventUserStorage::Get();
  storage.InitItems();
  auto& event = *storage.GetDataOrCreateNew(5, true);
  CHECK(event.id == 1);
  CHECK(&storage.GetData() == &event);
  event.SetStageProgress(10);

  std::string told;
  auto added = event.OnStageProgressAdded.Subscribe([&](double before, double after) {
    told += fmt::format("{} to {} at {}, ", before, after, event.StageProgress());
  });
  auto stage = event.OnStageChanged.Subscribe([&](int value) { told += fmt::format("stage {}, ", value); });
  auto any = event.OnSomethingChanged.Subscribe([&] { told += "changed, "; });
  event.SetStageProgress(15);
  CHECK(told == "10 to 15 at 10, changed, ");
  told = "";
  event.SetStageProgress(0);
  CHECK(told == "changed, ");
  told = "";
  event.SetStage(4);
  CHECK(told == "changed, stage 4, changed, ");

  home.Restart();
  ProgressEventUserStorage::Get().InitItems();
  CHECK(ProgressEventUserStorage::Get().GetData().Stage() == 4);
  CHECK(ProgressEventUserStorage::Get().GetData().LastAnimatedStage() == 2);
}

TEST_CASE("managers and investors are written when they change, goods with the next change") {
  TestHome home;
  RestOfTheGame game;
  auto start = [&] {
    home.Restart();
    ProgressEventManagerUserStorage::Get().InitItems();
    ProgressEventInvestorUserStorage::Get().InitItems();
  };
  start();
  Time::DriveByHand(RestOfTheGame::kNow);
  CHECK_FALSE(ProgressEventManagerUserStorage::Get().GetById(-1));
  auto* manager = ProgressEventManagerUserStorage::Get().GetById(3);
  CHECK(manager->LastCollectTime() == RestOfTheGame::kNow);
  CHECK(ProgressEventInvestorUserStorage::Get().GetById(1).RewardAvailableTime() == RestOfTheGame::kNow);
  manager->SetGoodCount(8);
  start();
  CHECK(ProgressEventManagerUserStorage::Get().All().Count() == 0);
  CHECK(ProgressEventInvestorUserStorage::Get().All().Count() == 0);

  manager = ProgressEventManagerUserStorage::Get().GetById(3);
  manager->SetGoodCount(8);
  manager->SetCardCount(2);
  int told = 0;
  auto subscription = manager->OnLevelChanged.Subscribe([&](int) { ++told; });
  manager->SetLevel(1);
  manager->ResetLevelEventSubscribers();
  manager->SetLevel(2);
  CHECK(told == 1);
  ProgressEventInvestorUserStorage::Get().GetById(1).SetCurrentProgress(6);
  start();
  manager = ProgressEventManagerUserStorage::Get().GetById(3);
  CHECK(manager->GoodCount() == 8);
  CHECK(manager->CardCount() == 2);
  CHECK(manager->Level() == 2);
  CHECK(ProgressEventInvestorUserStorage::Get().GetById(1).CurrentProgress() == 6);

  manager->SetIsAutomated(true);  // loaded records are written too
  start();
  CHECK(ProgressEventManagerUserStorage::Get().GetById(3)->IsAutomated());
  ProgressEventManagerUserStorage::Get().ClearTable();
  start();
  CHECK(ProgressEventManagerUserStorage::Get().All().Count() == 0);
}
