#include "events/seasonal/SecondaryEventEnterButton.h"

#include "app/Ticker.h"
#include "engine/ui/CentreOf.h"
#include "events/seasonal/SecondaryEventInfoWindow.h"
#include "events/seasonal/SecondaryEventWindow.h"
#include "game/base/ServerTime.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/player/PlayerUserStorage.h"
#include "game/texts/ColorStorage.h"
#include "game/texts/Localization.h"
#include "hud/HUD.h"
#include "hud/buttons/ShowBadge.h"
#include "level/LevelController.h"
#include "sound/SoundsManager.h"

COMPONENT(SecondaryEventEnterButton)
COMPONENT(SecondaryEventsButtonsController)

// The button

void SecondaryEventEnterButton::OnCreate() {
  LevelController::Get().OnLevelChanged.Subscribe(this, [this] { _foodWithholdCount = 0; });
}

void SecondaryEventEnterButton::Init(const SecondaryEventScheduleData& schedule) {
  if (event && &event->Schedule() == &schedule) return;
  event = FillingEvent::Of(schedule);
  _foodWithholdCount = 0;
  if (!event) return;
  _icons->SetSprite(event->Data().eventIcon);
  tokenIcon->SetSprite(event->Data().secondaryEventTokenIcon);
  auto& colours = ColorStorage::Get();
  backgroundImage->tint = colours.GetColorById(event->Data().hudIconBackgroundColorId);
  tokenContainerImage->tint = colours.GetColorById(event->Data().hudIconTokenBackgroundColorId);
}

void SecondaryEventEnterButton::Refresh() {
  if (!event) return;
  _timer->SetText(Utility::GetLocalizeTime(std::max(0, event->SecondsToClaimEnd())));
  tokenCount->SetText(std::to_string(std::max(0, event->Record().foodCount - _foodWithholdCount)));
  ShowBadge(*pin, (event->IsRunning() && event->CanLevelUp()) || event->HasFreeReward());
}

void SecondaryEventEnterButton::Click() {
  if (!event) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  if (!event->Record().shownAnimalInfoWindow) return ShowSecondaryEventHelp(event->Data());
  _foodWithholdCount = 0;
  SecondaryEventWindow::ShowAsync(event->Schedule(), WindowPriority::FromClick).Forget();
}

void SecondaryEventEnterButton::ShowSecondaryEventInfo(const SecondaryEventScheduleData& schedule) {
  SecondaryEventInfoWindow::ShowAsync(schedule, WindowPriority::Second).Forget();
}

void SecondaryEventEnterButton::LetTokensFly(int count, Vector2 from) {
  if (!event || count <= 0 || !Owner().IsActiveInTree()) return;
  _foodWithholdCount += count;
  auto land = [self = Ref(this), count] {
    if (!self) return;
    self->_foodWithholdCount = std::max(0, self->_foodWithholdCount - count);
    self->Refresh();
  };
  HUD::Get()->CreateCurrencyTakeAnimation(from, CentreOf(ElementOf(*this)), count, tokenIcon->GetSprite(),
                                          land);
}

// Its place

void SecondaryEventsButtonsController::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { Refresh(); });
  Refresh();
}

void SecondaryEventsButtonsController::Refresh() {
  constexpr auto kFilling = SecondaryEventType::Filling;
  bool isReady = PlayerUserStorage::Get().IsInited() && Utility::IsSetTimeDiffServer();
  if (!isReady && _buttons->Owner().IsActive()) return _buttons->Owner().SetActive(false);
  auto events = isReady && SecondaryEventController::AreEventButtonsActive(kFilling)
                    ? SecondaryEventsScheduleController::Get().GetActiveEvents(kFilling, true)
                    : SecondaryEventsScheduleController::Events();
  if (!events.empty()) _buttons->Init(*events.front());
  _buttons->Owner().SetActive(!events.empty());
  _buttons->Refresh();
}
