#include "events/calendar/EventInfoWindow.h"

#include "app/InfoController.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Templates.h"
#include "game/base/SettingsStorage.h"
#include "game/events/ActionStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"
#include "modules/content_management/LocalContentTools.h"

COMPONENT(EventInfoWindow)

using Utility::Translate;

Task<> EventInfoWindow::ShowResultsAsync(EventResults results, WindowPriority priority) {
  co_await OpenAnother(priority, [&](auto& window) { window.results = results; });
}

void EventInfoWindow::PreInit() {
  GameWindow::PreInit();
  if (results.city) return ShowResults();
  auto& events = EventScheduleController::Get();
  auto* event = events.CurrentEvent() ? events.CurrentEvent() : events.NextEvent();
  defaultState->SetActive(event);
  noEventState->SetActive(!event);
  if (event) ShowEvent(*event);
}

void EventInfoWindow::ShowCity(const CityData& city) {
  cityImg->SetSprite(LocalContentTools::Get().GetSpriteSync(this, city.bigIcon));
  cityName->SetText(Translate(city.name));
  _nameBackground->tint = ColorStorage::Get().GetColorById(city.nameBackgroundColorId);
  _backgroundColorChanger->SetBackgroundColor(&city);
}

void EventInfoWindow::ShowEvent(const EventScheduleData& event) {
  if (auto* city = CityStorage::Get().GetObjectByID(event.cityNom)) ShowCity(*city);
  bool isReached = PlayerHelper::Get().LvlReached(SettingsStorage::Get().GetEventUnlockLvl());
  enterBtn->SetActive(isReached && EventScheduleController::Get().IsEventActive());
  bool hasBegun = PlayerUserStorage::Get().GetData().lastPlayerEventId == event.id;
  _startButtonText->SetText(Translate(hasBegun ? _continueLocale : _startLocale));
  if (isReached) {
    StartRoutine(Timer());
  } else {
    timer->SetText(Translate(_reachLvlLocale));
  }
}

Routine<> EventInfoWindow::Timer() {
  auto& events = EventScheduleController::Get();
  bool isRunning = events.IsEventActive();
  int text = isRunning ? _startedTimerLocale : _notStartedTimerLocale;
  while (true) {
    int left = isRunning ? events.LeftTimeToEnd() : events.LeftTimeToStart();
    if (left <= 0) break;
    timer->SetText(Translate(text, {Utility::GetLocalizeTime(left)}));
    co_await Seconds(0.5);
  }
  Hide();
}

void EventInfoWindow::ShowResults() {
  ShowCity(*results.city);
  auto* action = ActionStorage::Get().GetObjectByID(results.city->actionId);
  int all = action ? int(action->quests.size()) : 0, completed = results.completedQuests;
  timer->Owner().SetActive(false);
  _eventFinishedText->Owner().SetActive(true);
  _resultGO->SetActive(true);
  _resultText->Owner().SetActive(completed != all);
  _allQuestsCompletedText->Owner().SetActive(completed == all);
  _resultText->SetText(Translate(_resultsLocale, {std::to_string(completed), std::to_string(all)}));
  _buttonText->SetText(Translate(_resultsButtonLocale));
  ShowPrizes();
}

void EventInfoWindow::ShowPrizes() {
  auto& prizes = *prize->Owner().Parent();
  prizes.SetActive(true);
  for (auto& won : results.questPrizes) {
    auto* tile = Templates::Get().Copy(*prize, prizes);
    tile->Owner().SetActive(true);
    tile->Init(won);
    tile->OnClick.Subscribe(tile, [won] { InfoController::Show(won); });
  }
}

void EventInfoWindow::OnEnterClick() {
  bool enters = !results.city && EventScheduleController::Get().IsEventActive();
  if (enters) LevelController::Get().SwitchEventState(false);
  Hide();
}
