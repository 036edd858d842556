#include "engine/ui/PinnedHeading.h"

#include <algorithm>

COMPONENT(PinnedHeading)

void PinnedHeading::OnCreate() {
  list->scrolled.Subscribe(this, [this] { heading->SetPosition({0, std::max(0.f, -list->Offset()), 0}); });
}
