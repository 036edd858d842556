#include "engine/base/Time.h"
#include "equipment/TestWindows.h"
#include "game/RunSeason.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "screens/quests/QuestWidget.h"

TEST_CASE("while a seasonal event runs, a quest also brings its tokens") {
  TestWindows game(2);
  Time::DriveByHand(1'767'225'600);
  RunSeason({});
  QuestWidget::Get()->Init();
  auto& event = *SecondaryEventsScheduleController::Get().FutureEvents().front();
  auto readsAt = [&](int time) {
    Time::DriveByHand(time);
    game.Wait(1.1);
    return game.Reads("bonusRewardCount");
  };
  CHECK(readsAt(event.StartTime() - 60) == "");
  CHECK(readsAt(event.StartTime()) == "x2");
  CHECK(readsAt(event.EndTime() + 1) == "");
}
