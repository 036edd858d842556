#pragma once
#include "engine/objects/Component.h"

// Whoever holds this place for some seconds sends the game's logs to the backend, once in a run.
class SendLogsButton : public Component {
 public:
  void OnCreate() override;
  FIELDS(timeToSend)

 private:
  Routine<> SendWhenHeld();

  int timeToSend = 5;  // seconds
  RoutineHandle holding;
};
