// The player looks at something else for a while, such as a page or a question of the system. The game then
// loses the focus and gets it back, as on a phone.
#pragma once
#include "engine/base/Run.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "engine/tasks/Task.h"

inline Task<> AwayFromGame(double seconds) {
  Run::Get<Application>().SetFocus(false);
  co_await RealSeconds(seconds);
  Run::Get<Application>().SetFocus(true);
}
