// Gives the tokens that the token table promises for what the player does.
#pragma once
#include "data/tables/TokenStorage.h"

namespace TokenHelper {

void TokenEventOccurred(TokenGiveAwayType type);

}  // namespace TokenHelper
