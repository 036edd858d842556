#pragma once
#include <vector>

#include "game/base/BaseDataStorage.h"

enum class TokenGiveAwayType { UserGetHard, UserBoughtUpgrade };

struct TokenGiveAwayData {
  TokenGiveAwayType type = TokenGiveAwayType::UserGetHard;
  int count = 0;
  FIELDS(type, count)
};

// What a kind of token is given for.
struct TokenData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/TokenData", "tokenStorage"};
  std::vector<TokenGiveAwayData> tokenGiveAways;
  FIELDS(id, tokenGiveAways)
};

class TokenStorage : public BaseDataStorage<TokenData> {
 public:
  static TokenStorage& Get();
};
