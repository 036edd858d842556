#include "shop/window/ShopTabStickyOSA.h"

COMPONENT(ShopTabStickyOSA)

// A heading that comes out from under this one keeps it until it is so far below.
static constexpr float kWay = 100;

void ShopTabStickyOSA::OnLateFrame() {
  auto& list = *shopListAdapter;
  auto* first = list.FindFirstInView();
  if (!first) return;
  int index = first->ItemIndex();
  auto isHeading = [&](int row) { return list.Items()[size_t(row)].IsHeading(); };
  auto* next = list.FindVisible(index + 1);
  bool isNextNear =
      next && isHeading(index + 1) && list.View().PlaceOf(next->Root()) - list.View().Offset() <= kWay;
  if (shown && !isHeading(index) && isNextNear) return;
  auto* tab = list.Items()[size_t(list.GetTabIndex(index))].tabData;
  if (tab && tab != shown) shopTabItem->Init(*(shown = tab));
}
