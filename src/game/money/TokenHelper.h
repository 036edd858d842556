// Gives the tokens that the token table promises for what the player does.
#pragma once
#include "game/money/TokenStorage.h"

namespace TokenHelper {

void TokenEventOccurred(TokenGiveAwayType type);

}  // namespace TokenHelper
