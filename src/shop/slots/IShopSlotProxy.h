// A window that offers slots of the shop, and what shows a slot in it:
//
//   _slotItem->Init(*ShopSlotDataStorage::Get().GetObjectByID(1), *this);
#pragma once
#include <vector>

#include "engine/base/Time.h"
#include "shop/slots/ShopRowInfo.h"

struct IShopSlotProxy {
  virtual ~IShopSlotProxy() = default;

  virtual const std::vector<Ref<ShopRowInfo>>& Templates() const = 0;  // of the rows that it can show

  // A finger that trembles buys once.
  void ClickSlot() { lastClick = Time::Now(); }
  bool TakesClicks() const { return Time::Now() - lastClick >= 0.3; }

 private:
  double lastClick = -1;
};

struct IShopSlotView {
  virtual ~IShopSlotView() = default;
  virtual void Init(const ShopSlotData& slotData, IShopSlotProxy& shopSlotProxy) = 0;
};
