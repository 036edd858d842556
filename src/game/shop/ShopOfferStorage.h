#pragma once
#include <string>

#include "game/base/BaseDataStorage.h"

enum class OfferWindowType { None, StarterPack, AdSkip, Kit, x2, Subscription, x4, MoneyBox };

// A slot that is offered in a window of its own.
struct ShopOfferData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ShopOfferData", "shopOfferStorage"};
  int shopSlotId = 0;
  int priority = 0;
  int bannerPriority = 0;
  int countOfWatchesPerDay = 0;
  std::string hudIcon;
  OfferWindowType offerWindowType = OfferWindowType::None;
  std::string icon;
  int title = 0;
  bool showOnlyInEvent = false;
  bool dontShowInHUD = false;
  FIELDS(id, shopSlotId, priority, bannerPriority, countOfWatchesPerDay, hudIcon, offerWindowType, icon,
         title, showOnlyInEvent, dontShowInHUD)
};

class ShopOfferStorage : public BaseDataStorage<ShopOfferData> {
 public:
  static ShopOfferStorage& Get();
};
