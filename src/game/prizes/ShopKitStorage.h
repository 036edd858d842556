#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"

enum class KitElementType : uint8_t {
  Chest,
  Hard,
  AdSkip,
  Clothes,
  X2Revenue,
  EventToken,
  SkipTime,
  AdBoostTime,
  AdditionalMultiplierBonus,
  AdTicket,
  BoostWindowAccumulatedX2Revenue,
  BoostWindowAccumulatedX5Revenue,
  BoostWindowAccumulatedSkipTime,
  ProgressEventCard,
};

// One thing that a kit, a quest or a calendar day gives.
struct ShopKitElement {
  std::string icon;
  bool isMainElement = false;  // shown large
  KitElementType rewardType = KitElementType::Chest;
  int count = 0;
  int rewardId = 0;  // of the chest, garment or manager card
  int rewardGrade = 0;
  FIELDS(icon, isMainElement, rewardType, count, rewardId, rewardGrade)

  ShopKitElement Clone() const { return *this; }
};

struct ShopKitData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ShopKits", "shopKitStorage"};
  std::vector<ShopKitElement> elements;
  int textColorId = 0;
  int cageColorId = 0;
  int backColorId = 0;
  FIELDS(id, elements, textColorId, cageColorId, backColorId)
};

class ShopKitStorage : public BaseDataStorage<ShopKitData> {
 public:
  static ShopKitStorage& Get();
};
