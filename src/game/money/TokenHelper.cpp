#include "game/money/TokenHelper.h"

#include "game/money/TokenUserStorage.h"

void TokenHelper::TokenEventOccurred(TokenGiveAwayType type) {
  for (auto& token : TokenStorage::Get().All()) {
    for (auto& giveAway : token.tokenGiveAways) {
      if (giveAway.type == type) TokenUserStorage::Get().AddToken(token.id, giveAway.count);
    }
  }
}
