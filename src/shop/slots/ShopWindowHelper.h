// Lays out what is on sale as the rows of the shop's long list.
#pragma once
#include <cstdint>
#include <optional>
#include <vector>

struct ShopSlotData;
struct ShopTabData;

enum class ShopRowType : uint8_t {
  SmallSlots,  // up to three
  BigSlot,
  KitWithOneImage,
  KitWithSlots,
  MoneyBox,
  SwipableGroup,  // the group's own slot, then those that are its pages
  FreeSlot,
};

struct ShopInfo {
  const ShopTabData* tabData = nullptr;  // of a heading, which has no slots
  ShopRowType slotType{};
  std::vector<const ShopSlotData*> slotDatas;

  bool IsHeading() const { return tabData; }
  bool Holds(int slotId) const;
};

namespace ShopWindowHelper {

std::vector<const ShopSlotData*> GetValidSlots(const std::vector<int>& ids);  // those on sale
std::vector<ShopInfo> GetShopInfos();
std::optional<ShopRowType> GetRowType(const ShopSlotData& slot);  // some slots are sold elsewhere only

}  // namespace ShopWindowHelper
