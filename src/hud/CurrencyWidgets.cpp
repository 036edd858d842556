#include "hud/CurrencyWidgets.h"

#include "engine/tasks/Loop.h"
#include "game/base/StartsWith.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicWindows.h"
#include "game/restaurants/EventScheduleController.h"
#include "hud/HUD.h"

COMPONENT(CurrencyWidgets)
STARTS_WITH(Play, HUDView::Get()->currencyWidgets->Init())

Routine<> CurrencyWidgets::Start() {
  if (_waitForInit) co_await Until([] { return LevelHelper::Get().IsInited(); });
  Init();
}

bool CurrencyWidgets::IsSkinTokenActive() { return RelicWindows::Get().IsStaffSkinsTabOpen(); }

CurrencyWidgets::Group CurrencyWidgets::CurrentGroup() const {
  bool hasTickets = PlayerUserStorage::Get().IsTicketsAvailable();
  auto& schedule = EventScheduleController::Get();
  if (schedule.IsEventPlay()) {
    if (!hasTickets) {
      return {eventTokenState, eventTokenStateSoftWidget.Get(), eventTokenStateHardWidget.Get(),
              eventTokenWidget.Get()};
    }
    return {eventTokenStateTicket, eventTokenStateSoftWidgetTicket.Get(),
            eventTokenStateHardWidgetTicket.Get(), eventTokenWidgetTicket.Get(),
            eventTokenStateTicketWidget.Get()};
  }
  if (schedule.CurrentEventType() == EEventType::None) return {};
  if (!hasTickets) return {mainState, mainStateSoftWidget.Get(), mainStateHardWidget.Get()};
  return {mainStateTickets, mainStateSoftWidgetTickets.Get(), mainStateHardWidgetTickets.Get(), nullptr,
          mainStateTicketWidget.Get()};
}

void CurrencyWidgets::DisableAllStates() {
  for (auto& state : {mainState, mainStateTickets, eventTokenState, eventTokenStateTicket, tokenState})
    state->SetActive(false);
}

void CurrencyWidgets::Init() {
  DisableAllStates();
  Group group = CurrentGroup();
  if (showsThread && IsSkinTokenActive()) {
    group = {.state = tokenState,
             .hard = tokenStateHardWidget.Get(),
             .skinToken = skinTokenStateSkinTokenWidget.Get()};
  }
  if (!group.state) return;
  group.state->SetActive(true);
  for (auto* widget : {group.soft, group.hard, group.eventToken, group.ticket, group.skinToken}) {
    if (widget) widget->Init();
  }
}

CurrencyWidget* CurrencyWidgets::SoftWidget() const { return CurrentGroup().soft; }
CurrencyWidget* CurrencyWidgets::HardWidget() const { return CurrentGroup().hard; }
CurrencyWidget* CurrencyWidgets::EventTokenWidget() const { return CurrentGroup().eventToken; }
CurrencyWidget* CurrencyWidgets::TicketWidget() const { return CurrentGroup().ticket; }
CurrencyWidget* CurrencyWidgets::SkinTokenWidget() const {
  return IsSkinTokenActive() ? skinTokenStateSkinTokenWidget.Get() : nullptr;
}

CurrencyWidget* CurrencyWidgets::WidgetOf(CurrencyType type) const {
  switch (type) {
    case CurrencyType::Soft:
      return SoftWidget();
    case CurrencyType::Hard:
      return HardWidget();
    case CurrencyType::EventToken:
      return EventTokenWidget();
    case CurrencyType::AdTicket:
      return TicketWidget();
    default:
      return nullptr;
  }
}
