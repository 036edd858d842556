#include "engine/ui/SelfDisableGO.h"

#include <algorithm>

#include "engine/tasks/Loop.h"

COMPONENT(SelfDisableGO)

void SelfDisableGO::OnEnable() {
  StartRoutine(ShowAnimation(false));
  StartRoutine(WaitHide());
}

Routine<> SelfDisableGO::ShowAnimation(bool isHiding) {
  float change = float(animationFrameCount) / (isHiding ? -100 : 100);  // ten frames fade it fully
  for (int i = 0; i < animationFrameCount; ++i) {
    canvasGroup->alpha = std::clamp(canvasGroup->alpha + change, 0.f, 1.f);
    co_await NextFrame();
  }
  if (isHiding) Owner().SetActive(false);
}

Routine<> SelfDisableGO::WaitHide() {
  co_await Seconds(activeTime);
  co_await ShowAnimation(true);
}
