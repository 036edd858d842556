#include "engine/ui/TopAdaptiveSafeArea.h"

#include "engine/ui/ScreenRoot.h"

COMPONENT(TopAdaptiveSafeArea)

void TopAdaptiveSafeArea::OnLateFrame() {
  auto& screen = ScreenRoot::Get();
  auto& outside = screen.OutsideSafeArea();
  float top = std::max(outside.top, float(minTopOffset) / screen.PixelsPerUnit());
  Vector2 now{isCheckTop ? top : 0, isCheckBottom ? outside.bottom : 0};
  if (std::exchange(kept, now) == now) return;
  auto& layout = safeAreaPanel->ChangeLayout();
  layout.isAnchored = true;
  layout.at = layout.pivot = {0, 0};
  layout.shift = {0, now.x};
  layout.size = {Length::ToEdge(), Length::ToEdge(-now.y)};
}
