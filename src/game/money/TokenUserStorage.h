#pragma once
#include "engine/base/Observable.h"
#include "game/base/BaseUserDataStorage.h"
#include "game/base/NotCopied.h"

struct TokenUserData : BaseUserData {
  static constexpr RecordNames kNames{"TokenUserData", "tokenUserStorage"};
  int count = 0;
  int lastSeenCount = 0;  // what the player knows of
  FIELDS(id, count, lastSeenCount)

  NotCopied<Observable<int>> countReactive;
  NotCopied<Observable<int>> countVisibleReactive;  // without the tokens that are still flying

  void OnDeserealized() override;
  void Clear();
  void SetTokenVisibleCount() { countVisibleReactive = count; }
};

class TokenUserStorage : public BaseUserDataStorage<TokenUserData> {
 public:
  static TokenUserStorage& Get();

  TokenUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
  void AddToken(int id, int count);
  void AddTokenVisible(int id, int count);
  void Equate(int id);  // the player has seen them
  bool CanBuy(int id, double price) { return price <= GetData(id).count; }
  bool TryBuy(int id, double price);  // takes whole tokens only: a price of 2.9 costs 2

 private:
  TokenUserData& GetData(int id) { return *GetDataOrCreateNew(id, true); }
};
