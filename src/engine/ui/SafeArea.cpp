#include "engine/ui/SafeArea.h"

#include "engine/ui/ScreenRoot.h"

COMPONENT(SafeArea)

void SafeArea::OnCreate() {
  written = ElementOf(*this).GetLayout();
  OnLateFrame();
}

void SafeArea::OnLateFrame() {
  auto& [left, top, right, bottom] = ScreenRoot::Get().OutsideSafeArea();
  std::array now{left, top, right, bottom};
  if (std::exchange(known, now) != now) Apply();
}

void SafeArea::Apply() {
  auto [left, top, right, bottom] = known;
  auto& layout = ElementOf(*this).ChangeLayout();
  layout = written;
  if (reachesDown) {
    layout.size[1].value += bottom;
    layout.shift.y += bottom;
    layout.pad[3] += bottom;
  } else {
    layout.isAnchored = true;
    layout.at = layout.pivot = {0, 0};
    layout.shift = {left, top};
    layout.size = {Length::ToEdge(-right), Length::ToEdge(-bottom)};
  }
}
