#pragma once
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "game/base/BaseDataStorage.h"
#include "services/ProductType.h"

enum class ShopSlotType { Inapp, Hard, Advertising, Free, Essence };  // how it is paid
enum class SlotRewardType : uint8_t {
  Chest = 1,
  Hard,
  Clothe,
  FreeChest,
  Kit,
  ActionPremium,
  MoneyBox,
  EventToken,
  Skin,
  AdTicket,
  NormBpTrack,
  EliteBpTrack,
};
enum class ShopSlotLayoutType {
  ThreeInOneRow = 1,
  OneInOneRow,
  KitWithOneImage,
  KitWithSlots,
  HighOneInOneRow,
  SwipableGroup,
  KitWithOneImageAndTextButton,
  FreeSlotWithCooldown,
};

// One thing that the shop sells.
struct ShopSlotData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ShopSlot", "shopSlotDataStorage"};
  ProductType type = ProductType::Consumable;
  int title = 0;
  int description = 0;
  ShopSlotType slotType = ShopSlotType::Inapp;
  int order = 0;
  std::string background;
  std::string icon;
  std::string accumulatedIcon;
  SlotRewardType rewardType{};
  int rewardCount = 0;
  int rewardFakeCount = 0;  // shown crossed out
  int rewardId = 0;
  float price = 0;
  float salePrice = 0;
  bool isSale = false;
  int lifetime = 0;     // seconds on offer
  int restartTime = 0;  // seconds until it can be on offer again
  int purchaseLimit = 0;
  std::string storeId;
  std::string saleStoreId;
  ShopSlotLayoutType layoutType{};
  int connectedEventCity = 0;  // sold only during that city's event
  int offerId = 0;
  std::vector<int> subElements;
  std::string fakeStoreId;  // of the crossed-out price
  float fakePrice = 0;
  int activatorId = 0;
  bool isAnimated = false;
  std::string spinePath;
  int buttonColorId = 0;
  int buttonLocalizationId = 0;
  int activationDelay = 0;
  int activationDelayActivator = 0;  // decides whether the delay applies
  int textColorOverrideId = 0;
  int backColorOverrideId = 0;
  int cageColorOverrideId = 0;
  int benefitValue = 0;
  int fakeSalePercent = 0;
  FIELDS(id, type, title, description, slotType, order, background, icon, accumulatedIcon, rewardType,
         rewardCount, rewardFakeCount, rewardId, price, salePrice, isSale, lifetime, restartTime,
         purchaseLimit, storeId, saleStoreId, layoutType, connectedEventCity, offerId, subElements,
         fakeStoreId, fakePrice, activatorId, isAnimated, spinePath, buttonColorId, buttonLocalizationId,
         activationDelay, activationDelayActivator, textColorOverrideId, backColorOverrideId,
         cageColorOverrideId, benefitValue, fakeSalePercent)

  bool DisabledFromAction = false;  // a shop event hides the slot

  const std::string& StoreId() const { return isSale ? saleStoreId : storeId; }
  float Price() const { return isSale ? salePrice : price; }
};

class ShopSlotDataStorage : public BaseDataStorage<ShopSlotData> {
 public:
  static ShopSlotDataStorage& Get();

  const ShopSlotData* GetObjectByStoreId(const std::string& storeId) const;
  std::vector<const ShopSlotData*> GetValues() const;
  // Without the groups of slots. Null: no slot gives that.
  const std::vector<const ShopSlotData*>* GetSlotByRewardType(SlotRewardType rewardType) const;

 private:
  void OnChanged() override;
  std::unordered_map<std::string, const ShopSlotData*> byStoreId;
  std::map<SlotRewardType, std::vector<const ShopSlotData*>> byRewardType;
};
