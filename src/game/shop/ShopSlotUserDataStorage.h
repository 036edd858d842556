#pragma once
#include "game/base/BaseUserDataStorage.h"

// What the player did with a shop slot; its id is the slot's.
struct ShopSlotUserData : BaseUserData {
  static constexpr RecordNames kNames{"ShopSlotUserData", "shopSlotUserDataStorage"};
  // As the time of activation
  static constexpr int kOver = 2147483646;     // never on sale again
  static constexpr int kWaiting = 2147483647;  // not on sale yet

  int buyCount = 0;
  int lastBuyTime = 0;
  int accumulated = 0;    // in slots that fill by themselves
  int activatedTime = 0;  // of slots that are there for a while
  FIELDS(id, buyCount, lastBuyTime, accumulated, activatedTime)

  int SecondsLeft(int lifetime) const;  // of its time on sale
  void Reset();
};

class ShopSlotUserDataStorage : public BaseUserDataStorage<ShopSlotUserData> {
 public:
  static ShopSlotUserDataStorage& Get();

  ShopSlotUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
};
