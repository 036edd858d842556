// Now and then some of the slots in view glare, and stickers of bonuses wobble.
#pragma once
#include "shop/window/ShopListAdapter.h"

class ShopShinyController : public Component {
 public:
  void OnEnable() override;
  FIELDS(delay, saleDelay)

 private:
  using Play = void (ShopSlotItem::*)();
  Routine<> PlayAnimations(float pause, bool ofSales, Play play);

  float delay = 0, saleDelay = 0;  // seconds
};
