#pragma once
#include "engine/base/Run.h"
#include "game/base/Items.h"
#include "storage/BaseUserData.h"

struct InvestorUserData : BaseUserData {
  bool isInMainLevel = false;
  bool isInEventLevel = false;
};

// Where the investor is waiting. Lives only as long as the game runs; the record with id 0 is used.
class InvestorUserStorage {
 public:
  static InvestorUserStorage& Get();

  InvestorUserData* GetDataOrCreateNew(int id, bool needCreateNew) {
    auto* record = items.Find(id);
    if (record || !needCreateNew) return record;
    InvestorUserData created;
    created.id = id;
    return &items.Add(std::move(created));
  }

 private:
  Items<InvestorUserData> items;
};
