#include "game/events/progress/ProgressEventStageController.h"

#include <algorithm>

#include "game/events/progress/ProgressEventStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/quests/QuestController.h"
#include "game/restaurants/EventScheduleController.h"
#include "storage/DBHelper.h"

static void Fill(ProgressEventUserData& track, double progress) {
  double sum = track.StageProgress() + progress;
  if (sum < ProgressEventStorage::Get().GetPlayed().GetMaxProgress(track.Stage()))
    return track.SetStageProgress(sum);
  StatHelper::ProgressEventRewardStat("UnlockedReward", track.Stage(),
                                      PlayerUserStorage::Get().GetData().lastPlayerEventId);
  track.SetStage(track.Stage() + 1);
  track.SetStageProgress(0);
}

void ProgressEventStageController::AddProgress(double progress) {
  auto& events = EventScheduleController::Get();
  bool isOpen = events.LeftTimeToEnd() > 0;  // it stays current while the player looks at another window
  if (!isOpen || !events.IsProgressEvent()) return;
  if (!IsComplete())
    DBHelper::AllOrNothing([&] { Fill(ProgressEventUserStorage::Get().GetData(), progress); });
  QuestController::Get().RegisterEvent(QuestType::MakeOffer, 0, progress);
}

void ProgressEventStageController::SendGoods(double worth) {
  auto& track = ProgressEventUserStorage::Get().GetData();
  track.SetGoodsUnderWay(track.GoodsUnderWay() + worth);
}

void ProgressEventStageController::ReceiveGoods(double worth) {
  auto& track = ProgressEventUserStorage::Get().GetData();
  DBHelper::AllOrNothing([&] {
    track.SetGoodsUnderWay(std::max(0., track.GoodsUnderWay() - worth));
    AddProgress(worth);
  });
}

bool ProgressEventStageController::IsComplete() {
  return ProgressEventStorage::Get().GetPlayed().IsMaxStage(
      ProgressEventUserStorage::Get().GetData().Stage());
}
