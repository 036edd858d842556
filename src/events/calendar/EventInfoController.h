// Leads the player into the main events and out of them, as their calendar says.
#pragma once
#include "engine/base/Event.h"
#include "engine/base/Run.h"

struct EventResults;

class EventInfoController : Subscriber {
 public:
  static EventInfoController& Get() { return Run::Get<EventInfoController>(); }
  EventInfoController();

  static void OpenInfoWindow();  // of the event that runs, or else of the next one

 private:
  static void FollowCalendar();
  static void TryOpenSplashWindow();
  static void ShowResults(const EventResults& results);
};
