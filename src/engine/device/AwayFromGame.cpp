#include "engine/device/AwayFromGame.h"

#include <algorithm>

#include "engine/base/Run.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"

Task<> AwayFromGame(double seconds, std::string page) {
  auto& open = Run::Get<PagesOverGame>().open;
  open.push_back(page);
  Application::Get().SetCovered(true);
  co_await RealSeconds(seconds);
  open.erase(std::ranges::find(open, page));
  Application::Get().SetCovered(!open.empty());
}
