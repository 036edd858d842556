// A window that offers slots of the shop, and what shows a slot in it.
#pragma once
#include <functional>
#include <vector>

#include "shop/slots/ShopRowInfo.h"

struct IShopSlotProxy {
  virtual ~IShopSlotProxy() = default;

  virtual const std::vector<Ref<ShopRowInfo>>& Templates() const = 0;  // of the rows that it can show
  virtual void ClickSlot() = 0;                                        // the player presses a price
  virtual void BuySlot(const ShopSlotData& slot, std::function<void()> onRewardAction) = 0;

  // Meanwhile prices can't be pressed.
  bool DisabledInputByTutor = false;
  bool DisabledClickOnSlots = false;
};

struct IShopSlotView {
  virtual ~IShopSlotView() = default;
  virtual void Init(const ShopSlotData& slotData, IShopSlotProxy& shopSlotProxy) = 0;
};
