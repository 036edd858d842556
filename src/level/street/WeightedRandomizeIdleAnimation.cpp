#include "level/street/WeightedRandomizeIdleAnimation.h"

#include "engine/animation/Animator.h"
#include "game/base/RandomHelper.h"

COMPONENT(WeightedRandomizeIdleAnimation)

void WeightedRandomizeIdleAnimation::OnCreate() {
  Animator::Of(Owner()).stateEnded.Subscribe(this, [this](std::string_view state) {
    if (state == "idle") OnAnimationEnd();
  });
}

void WeightedRandomizeIdleAnimation::OnAnimationEnd() {
  auto* next = RandomWeightedHelper::GetWeightedRandomElement(idles);
  if (next && !next->trigger.empty()) Animator::Of(Owner()).SetTrigger(next->trigger);
}
