// The player looks at something else for a while, such as a page or a question of the system. The game then
// loses the focus and gets it back when nothing covers it any more, as on a phone.
#pragma once
#include <string>
#include <vector>

#include "engine/tasks/Task.h"

struct PagesOverGame {
  std::vector<std::string> open;  // in words, the latest last; a desktop has to show them by itself
};

Task<> AwayFromGame(double seconds, std::string page);
