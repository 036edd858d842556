#include "game/money/TokenUserStorage.h"

TokenUserStorage& TokenUserStorage::Get() { return Run::Get<TokenUserStorage>(); }

void TokenUserData::OnDeserealized() {
  countReactive = count;
  countVisibleReactive = count;
}

void TokenUserData::Clear() {
  count = lastSeenCount = 0;
  countReactive = 0;
  countVisibleReactive = 0;
}

void TokenUserStorage::AddToken(int id, int count) {
  auto& token = GetData(id);
  token.count += count;
  token.countReactive = token.countReactive + count;
  UpdateItem(token);
}
void TokenUserStorage::AddTokenVisible(int id, int count) {
  auto& token = GetData(id);
  token.countVisibleReactive = token.countVisibleReactive + count;
  UpdateItem(token);
}
void TokenUserStorage::Equate(int id) {
  auto& token = GetData(id);
  token.lastSeenCount = token.count;
  UpdateItem(token);
}
bool TokenUserStorage::TryBuy(int id, double price) {
  if (!CanBuy(id, price)) return false;
  auto& token = GetData(id);
  token.count -= int(price);
  UpdateItem(token);
  return true;
}
