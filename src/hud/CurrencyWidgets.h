// The balances at the top. One group of them shows: it depends on what is played and on how the player pays
// for videos.
#pragma once
#include "hud/CurrencyWidget.h"

class CurrencyWidgets : public Component {
 public:
  void Init();  // chooses the group anew
  void DisableAllStates();

  // Null while that balance has no place here.
  CurrencyWidget* SoftWidget() const;
  CurrencyWidget* HardWidget() const;
  CurrencyWidget* EventTokenWidget() const;
  CurrencyWidget* TicketWidget() const;
  CurrencyWidget* SkinTokenWidget() const;
  CurrencyWidget* WidgetOf(CurrencyType type) const;  // of the first four
  static bool IsSkinTokenActive();                    // the uniforms' shop is open

  void OnEnable() override { StartRoutine(Start()); }

  bool _waitForInit = false;  // until there are balances
  bool showsThread = true;    // while the uniforms' shop is open
  Ref<Element> mainState, mainStateTickets, eventTokenState, eventTokenStateTicket, tokenState;
  Ref<CurrencyWidget> mainStateSoftWidget, mainStateHardWidget;
  Ref<CurrencyWidget> mainStateSoftWidgetTickets, mainStateHardWidgetTickets, mainStateTicketWidget;
  Ref<CurrencyWidget> eventTokenStateSoftWidget, eventTokenStateHardWidget, eventTokenWidget;
  Ref<CurrencyWidget> eventTokenStateSoftWidgetTicket, eventTokenStateHardWidgetTicket,
      eventTokenWidgetTicket, eventTokenStateTicketWidget;
  Ref<CurrencyWidget> tokenStateHardWidget, skinTokenStateSkinTokenWidget;
  FIELDS(_waitForInit, showsThread, mainState, mainStateTickets, eventTokenState, eventTokenStateTicket,
         tokenState, mainStateSoftWidget, mainStateHardWidget, mainStateSoftWidgetTickets,
         mainStateHardWidgetTickets, mainStateTicketWidget, eventTokenStateSoftWidget,
         eventTokenStateHardWidget, eventTokenWidget, eventTokenStateSoftWidgetTicket,
         eventTokenStateHardWidgetTicket, eventTokenWidgetTicket, eventTokenStateTicketWidget,
         tokenStateHardWidget, skinTokenStateSkinTokenWidget)

 private:
  // The balances of a group; those that it lacks are null.
  struct Group {
    Ref<Element> state;
    CurrencyWidget *soft = nullptr, *hard = nullptr, *eventToken = nullptr, *ticket = nullptr,
                   *skinToken = nullptr;
  };
  Group CurrentGroup() const;
  Routine<> Start();
};
