#pragma once
#include <unordered_map>
#include <vector>

#include "game/base/BaseDataStorage.h"

struct ShopTabData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ShopTab", "shopTabDataStorage"};
  int title = 0;
  int order = 0;
  int openLvl = 0;  // the player's
  std::vector<int> slots;
  int textColorId = 0;
  int backColorId = 0;
  int cageColorId = 0;
  FIELDS(id, title, order, openLvl, slots, textColorId, backColorId, cageColorId)
};

class ShopTabDataStorage : public BaseDataStorage<ShopTabData> {
 public:
  static ShopTabDataStorage& Get();

  const ShopTabData* GetShopTabBySlotID(int slotId) const;

 private:
  void OnChanged() override;
  std::unordered_map<int, const ShopTabData*> bySlot;
};
