#include "events/progress/windows/ProgressEventEntranceWindow.h"

#include "app/Ticker.h"
#include "events/progress/windows/ShowRewards.h"
#include "game/base/ServerTime.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"

COMPONENT(ProgressEventEntranceWindow)

using Utility::Translate;

Task<> ProgressEventEntranceWindow::ShowAsync(WindowPriority priority) {
  constexpr const char* PREFAB_NAME = "MineProgressEventEntranceWindow";
  co_await Open(priority, {}, PREFAB_NAME);
}

void ProgressEventEntranceWindow::PreInit() {
  GameWindow::PreInit();
  auto* event = ProgressEventStorage::Get().GetById(EventScheduleController::Get().EventId());
  if (!event) return Hide();
  constexpr int kMostInRow = 5;
  auto rewards = event->fakeEventRewards.ToSortedList();
  bool areMany = int(rewards.size()) > kMostInRow;
  eventRewardManyItemsContainer->SetActive(areMany);
  eventRewardLittleItemsContainer->SetActive(!areMany);
  ShowRewards(rewards, rewardPrefab,
              areMany ? *eventRewardManyItemsContainer : *eventRewardLittleItemsContainer);
  Ticker::OnTick().Subscribe(this, [this] { OnTick(); });
  OnTick();
}

void ProgressEventEntranceWindow::OnTick() {
  constexpr int STARTED_TIME_LOCALIZATION_ID = 403, START_LOCALIZATION_ID = 1025,
                CONTINUE_LOCALIZATION_ID = 409;
  auto& events = EventScheduleController::Get();
  int left = events.LeftTimeToEnd();
  if (left < 0) return Hide();
  bool hasBegun = PlayerUserStorage::Get().GetData().lastPlayerEventId == events.CurrentEvent()->id;
  buttonText->SetText(Translate(hasBegun ? CONTINUE_LOCALIZATION_ID : START_LOCALIZATION_ID));
  timerText->SetText(Translate(STARTED_TIME_LOCALIZATION_ID, {Utility::GetLocalizeTime(left)}));
}

void ProgressEventEntranceWindow::OnAcceptClick() {
  if (EventScheduleController::Get().IsEventActive()) LevelController::Get().SwitchEventState(false);
  Hide();
}
