#include "shop/window/ShopListAdapter.h"

#include <algorithm>

#include "shop/ShopController.h"

COMPONENT(ShopListAdapter)

// Rows

bool SmallShopSlots::CanUse(const ShopInfo& info) const {
  return !info.IsHeading() && info.slotType == ShopRowType::SmallSlots;
}

void SmallShopSlots::CollectViews() {
  std::vector<ShopSlotItem*> all;
  Root().CollectBelow(all);
  for (auto* item : all) {
    if (item->SlotForFreeChest()) {
      freeChestSlot = item;
    } else {
      items.push_back(item);
    }
  }
}

void SmallShopSlots::InitData(const ShopInfo& info, IShopSlotProxy& window) {
  auto& slots = info.slotDatas;
  auto show = [&](Ref<ShopSlotItem>& view, const ShopSlotData* slot) {
    view->Owner().SetActive(slot);
    if (slot) view->Init(*slot, window);
  };
  bool hasFreeChest = freeChestSlot && !slots.empty() && slots[0]->rewardType == SlotRewardType::FreeChest;
  if (freeChestSlot) show(freeChestSlot, hasFreeChest ? slots[0] : nullptr);
  for (size_t i = 0; i < items.size(); ++i) {
    bool isShown = i < slots.size() && !(i == 0 && hasFreeChest);
    show(items[i], isShown ? slots[i] : nullptr);
  }
}

void BigShopSlot::InitData(const ShopInfo& info, IShopSlotProxy& window) {
  if (auto* view = Root().FindBelow<IShopSlotView>()) view->Init(*info.slotDatas[0], window);
}

// The list

void ShopListAdapter::SetItems(std::vector<ShopInfo> items) {
  data = std::move(items);
  ResetItems(int(data.size()));
  GuessHeights();
}

void ShopListAdapter::GuessHeights() {
  for (size_t i = 0; i < data.size(); ++i) {
    auto& row = data[i];
    auto* pattern = row.IsHeading() ? tabTemplate.Get() : ShopRowInfo::Find(templates, row.slotType);
    if (pattern && !FindVisible(int(i))) GuessHeight(int(i), pattern->GetHeightRow(row.slotDatas));
  }
}

void ShopListAdapter::ChangeItems(std::vector<ShopInfo> items) {
  auto areAlike = [](auto& a, auto& b) { return a.tabData == b.tabData && a.slotType == b.slotType; };
  auto common = int(std::min(data.size(), items.size()));
  int before = 0, after = 0;  // rows that only show something else
  while (before < common && areAlike(data[size_t(before)], items[size_t(before)])) ++before;
  while (after < common - before && areAlike(*(data.end() - 1 - after), *(items.end() - 1 - after))) ++after;
  int removed = int(data.size()) - before - after, added = int(items.size()) - before - after;
  data.erase(data.begin() + before, data.end() - after);
  if (removed > 0) RemoveItems(before, removed);
  data = std::move(items);
  if (added > 0) InsertItems(before, added);
  Refresh();
}

bool ShopListAdapter::HasEndedSlots() const {
  auto hasEnded = [](const ShopSlotData* slot) {
    auto* record = ShopSlotUserDataStorage::Get().GetDataOrCreateNew(slot->id, true);
    return slot->lifetime > 0 && record->SecondsLeft(slot->lifetime) == 0;
  };
  return std::ranges::any_of(data, [&](auto& row) { return std::ranges::any_of(row.slotDatas, hasEnded); });
}

void ShopListAdapter::RemoveEndedSlots() {
  for (size_t i = data.size(); i-- > 0;) {
    auto& row = data[i];
    std::erase_if(row.slotDatas,
                  [](auto* slot) { return !ShopController::Get().CheckSlotActivation(*slot); });
    bool isLastOfTab = i + 1 == data.size() || data[i + 1].IsHeading();
    if (row.IsHeading() ? !isLastOfTab : !row.slotDatas.empty()) continue;
    data.erase(data.begin() + std::ptrdiff_t(i));
    RemoveItems(int(i), 1);
  }
  Refresh();
}

std::unique_ptr<BaseRowHolder> ShopListAdapter::CreateViewsHolder(int index) {
  auto& row = data[size_t(index)];
  auto* pattern = row.IsHeading() ? tabTemplate.Get() : ShopRowInfo::Find(templates, row.slotType);
  if (!pattern) return nullptr;
  std::unique_ptr<BaseRowHolder> holder;
  if (row.IsHeading()) {
    holder = std::make_unique<TabShopSlot>();
  } else if (row.slotType == ShopRowType::SmallSlots) {
    holder = std::make_unique<SmallShopSlots>();
  } else {
    holder = std::make_unique<BigShopSlot>(row.slotType);
  }
  holder->Init(pattern->CopyTo(Content()));
  return holder;
}

void ShopListAdapter::UpdateViewsHolder(BaseRowHolder& holder) {
  holder.InitData(data[size_t(holder.ItemIndex())], *Owner().FindAbove<IShopSlotProxy>());
}

int ShopListAdapter::GetShopInfoIndexBySlotId(int slotId) const {
  int index = int(data.size()) - 1;
  while (index >= 0 && !data[size_t(index)].Holds(slotId)) --index;
  return index;
}

int ShopListAdapter::GetTabIndex(int index) const {
  while (index > 0 && !data[size_t(index)].IsHeading()) --index;
  return index;
}

ShopSlotItem* ShopListAdapter::FindSlot(int slotId) const {
  auto* holder = FindVisible(GetShopInfoIndexBySlotId(slotId));
  if (!holder) return nullptr;
  std::vector<ShopSlotItem*> all;
  holder->Root().CollectBelow(all);
  auto found = std::ranges::find_if(all, [&](auto* item) {
    return item->Owner().IsActiveInTree() && item->SlotData() && item->SlotData()->id == slotId;
  });
  return found == all.end() ? nullptr : *found;
}

std::vector<Ref<ShopSlotItem>> ShopListAdapter::SmallSlotsInView() const {
  std::vector<ShopSlotItem*> all;
  for (auto* holder : Visible()) {
    if (dynamic_cast<SmallShopSlots*>(holder)) holder->Root().CollectBelow(all);
  }
  std::erase_if(all, [](auto* item) { return !item->Owner().IsActiveInTree(); });
  return {all.begin(), all.end()};
}
