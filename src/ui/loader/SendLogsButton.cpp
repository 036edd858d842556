#include "ui/loader/SendLogsButton.h"

#include "engine/base/Run.h"
#include "engine/input/Touchable.h"
#include "engine/tasks/Loop.h"
#include "server/SendLogsCommand.h"

COMPONENT(SendLogsButton)

static bool& LogsSendedThisSession() {
  struct Sent {
    bool value = false;
  };
  return Run::Get<Sent>().value;
}

void SendLogsButton::OnCreate() {
  auto& touchable = Touchable::Of(Owner());
  touchable.pressed.Subscribe(this, [this](auto&) { holding = StartRoutine(SendWhenHeld()); });
  touchable.released.Subscribe(this, [this](auto&) { holding.Stop(); });
}

Routine<> SendLogsButton::SendWhenHeld() {
  if (LogsSendedThisSession()) co_return;
  co_await Seconds(timeToSend);
  LogsSendedThisSession() = true;
  SendLogsCommand::SendRequest("", "").Forget();
}
