#pragma once
#include <string>

namespace ManagerCards {

// Hires that manager of a progress event, or brings him nearer to his next level. Without a chest its id is
// -1.
void AddCards(int managerId, int cardCount, const std::string& placement, int chestId = -1);

}  // namespace ManagerCards
