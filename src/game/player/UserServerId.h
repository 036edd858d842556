// The id by which the backend knows the player.
#pragma once
#include <string>

std::string UserServerId();                    // empty until the backend has given one
void SetUserServerId(const std::string& uid);  // an empty one changes nothing
void ForgetUserServerId();

namespace Utility {
// Tells the outside services the player's first id.
void TryInitUserID(const std::string& uid);
}  // namespace Utility
