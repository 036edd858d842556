// The heading that stays at the top of the shop's list: it names the part that is scrolled through.
#pragma once
#include "shop/window/ShopListAdapter.h"

class ShopTabStickyOSA : public Component {
 public:
  void OnLateFrame() override;
  FIELDS(shopTabItem, shopListAdapter)

 private:
  Ref<ShopTabItem> shopTabItem;
  Ref<ShopListAdapter> shopListAdapter;
  const ShopTabData* shown = nullptr;
};
