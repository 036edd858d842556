// Stands on the template of each kind of row, in which slots of the shop are shown.
#pragma once
#include "engine/ui/Element.h"
#include "shop/slots/ShopWindowHelper.h"

class ShopRowInfo : public Component {
 public:
  // The height that the list reserves until the row is seen. A slot that tells how many are left is higher.
  float GetHeightRow(const std::vector<const ShopSlotData*>& slots) const;

  // Another row like it, as its template has it.
  Element& CopyTo(SceneObject& parent);
  static ShopRowInfo* Find(const std::vector<Ref<ShopRowInfo>>& templates, ShopRowType type);

  ShopRowType type{};
  float HeightWithoutLimits = 0, HeightWithLimits = 0;
  FIELDS(type, HeightWithoutLimits, HeightWithLimits)
};
