// The shop's list: headings and slots in rows of several kinds. A row that leaves the view shows others of
// its kind later.
#pragma once
#include "engine/ui/ListAdapter.h"
#include "shop/slots/ShopSlotItem.h"
#include "shop/window/ShopTabItem.h"

class BaseRowHolder : public ViewsHolder {
 public:
  virtual bool CanUse(const ShopInfo& info) const = 0;
  virtual void InitData(const ShopInfo& info, IShopSlotProxy& window) = 0;
};

class TabShopSlot : public BaseRowHolder {
 public:
  bool CanUse(const ShopInfo& info) const override { return info.IsHeading(); }
  void InitData(const ShopInfo& info, IShopSlotProxy&) override { item->Init(*info.tabData); }
  void CollectViews() override { item = Root().FindBelow<ShopTabItem>(); }

  Ref<ShopTabItem> item;
};

// A free chest has a view of its own, in the first place.
class SmallShopSlots : public BaseRowHolder {
 public:
  bool CanUse(const ShopInfo& info) const override;
  void InitData(const ShopInfo& info, IShopSlotProxy& window) override;
  void CollectViews() override;

 private:
  std::vector<Ref<ShopSlotItem>> items;
  Ref<ShopSlotItem> freeChestSlot;
};

class BigShopSlot : public BaseRowHolder {
 public:
  explicit BigShopSlot(ShopRowType type) : _slotType(type) {}
  bool CanUse(const ShopInfo& info) const override { return !info.IsHeading() && info.slotType == _slotType; }
  void InitData(const ShopInfo& info, IShopSlotProxy& window) override;

 private:
  ShopRowType _slotType;
};

class ShopListAdapter : public ListAdapter<BaseRowHolder> {
 public:
  void SetItems(std::vector<ShopInfo> items);
  // Few of them are others; what is in view stays in its place.
  void ChangeItems(std::vector<ShopInfo> items);
  bool HasEndedSlots() const;  // whose time is up
  void RemoveEndedSlots();     // the others stay where they are, under the player's finger
  const std::vector<ShopInfo>& Items() const { return data; }
  const std::vector<Ref<ShopRowInfo>>& Templates() const { return templates; }

  int GetShopInfoIndexBySlotId(int slotId) const;  // the last one with it; -1: none
  int GetTabIndex(int index) const;                // of the heading above that row
  ShopSlotItem* FindSlot(int slotId) const;        // in view, or null
  std::vector<Ref<ShopSlotItem>> SmallSlotsInView() const;

  FIELDS(tabTemplate, templates)

 private:
  std::unique_ptr<BaseRowHolder> CreateViewsHolder(int index) override;
  bool IsRecyclable(BaseRowHolder& holder, int index) override { return holder.CanUse(data[size_t(index)]); }
  void UpdateViewsHolder(BaseRowHolder& holder) override;
  void GuessHeights();

  Ref<ShopRowInfo> tabTemplate;
  std::vector<Ref<ShopRowInfo>> templates;
  std::vector<ShopInfo> data;
};
