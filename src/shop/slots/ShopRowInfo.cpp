#include "shop/slots/ShopRowInfo.h"

#include <algorithm>

#include "engine/ui/Templates.h"
#include "game/shop/ShopSlotDataStorage.h"

COMPONENT(ShopRowInfo)

float ShopRowInfo::GetHeightRow(const std::vector<const ShopSlotData*>& slots) const {
  bool hasLimit = std::ranges::any_of(slots, [](auto* slot) { return slot->purchaseLimit > 0; });
  return hasLimit ? HeightWithLimits : HeightWithoutLimits;
}

Element& ShopRowInfo::CopyTo(SceneObject& parent) { return *Templates::Get().Copy(ElementOf(*this), parent); }

ShopRowInfo* ShopRowInfo::Find(const std::vector<Ref<ShopRowInfo>>& templates, ShopRowType type) {
  auto found = std::ranges::find_if(templates, [&](auto& row) { return row->type == type; });
  return found == templates.end() ? nullptr : found->Get();
}
