#include "shop/slots/ShopWindowHelper.h"

#include <algorithm>

#include "engine/base/Lists.h"
#include "shop/ShopController.h"

namespace {

constexpr size_t kSmallSlotsInRow = 3;

std::vector<const ShopTabData*> GetTabs() {
  std::vector<const ShopTabData*> tabs;
  for (auto& tab : ShopTabDataStorage::Get().All()) {
    if (ShopController::Get().CheckTab(tab)) tabs.push_back(&tab);
  }
  std::ranges::sort(tabs, std::greater(), &ShopTabData::order);
  return tabs;
}

void Place(const ShopSlotData& slot, std::vector<ShopInfo>& rows) {
  auto type = ShopWindowHelper::GetRowType(slot);
  if (!type) return;
  auto& last = rows.back();
  bool joins = type == ShopRowType::SmallSlots && type == last.slotType && !last.IsHeading() &&
               last.slotDatas.size() < kSmallSlotsInRow;
  if (!joins) rows.push_back({.slotType = *type});
  auto& slots = rows.back().slotDatas;
  slots.push_back(&slot);
  for (auto* page : ShopWindowHelper::GetValidSlots(slot.subElements)) slots.push_back(page);
}

}  // namespace

bool ShopInfo::Holds(int slotId) const { return Contains(slotDatas, slotId, &ShopSlotData::id); }

std::vector<const ShopSlotData*> ShopWindowHelper::GetValidSlots(const std::vector<int>& ids) {
  std::vector<const ShopSlotData*> slots;
  for (int id : ids) {
    auto* slot = ShopSlotDataStorage::Get().GetObjectByID(id);
    if (slot && ShopController::Get().CheckSlotActivation(*slot)) slots.push_back(slot);
  }
  return slots;
}

std::vector<ShopInfo> ShopWindowHelper::GetShopInfos() {
  std::vector<ShopInfo> rows;
  for (auto* tab : GetTabs()) {
    auto slots = GetValidSlots(tab->slots);
    std::ranges::sort(slots, {}, &ShopSlotData::order);
    rows.push_back({.tabData = tab});
    for (auto* slot : slots) Place(*slot, rows);
    if (rows.back().IsHeading()) rows.pop_back();  // it has nothing to sell
  }
  return rows;
}

std::optional<ShopRowType> ShopWindowHelper::GetRowType(const ShopSlotData& slot) {
  switch (slot.layoutType) {
    case ShopSlotLayoutType::ThreeInOneRow:
      return ShopRowType::SmallSlots;
    case ShopSlotLayoutType::OneInOneRow:
      return ShopRowType::BigSlot;
    case ShopSlotLayoutType::KitWithOneImage:
      return ShopRowType::KitWithOneImage;
    case ShopSlotLayoutType::KitWithSlots:
      return ShopRowType::KitWithSlots;
    case ShopSlotLayoutType::HighOneInOneRow:
      return ShopRowType::MoneyBox;
    case ShopSlotLayoutType::SwipableGroup:
      return ShopRowType::SwipableGroup;
    case ShopSlotLayoutType::FreeSlotWithCooldown:
      return ShopRowType::FreeSlot;
    default:
      return {};
  }
}
