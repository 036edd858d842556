#include "hud/bubbles/BenchGiftBubble.h"

#include "engine/animation/Animator.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Templates.h"
#include "game/level/LevelHelper.h"
#include "hud/BonusRewardRow.h"

COMPONENT(BenchGiftBubble)

static constexpr float kAboveIcon = 86;

void BenchGiftBubble::Init(Element& followIcon, int benchLevel) {
  icon = &followIcon;
  _benchLevel = benchLevel;
  InitUI();
  Animator::Of(Owner()).SetTrigger("Open");
}

void BenchGiftBubble::InitUI() {
  bonusContainer->DestroyChildren();
  for (auto& reward : LevelHelper::Get().GetAllAvailableRewardsForBenchLevel(_benchLevel)) {
    auto* row = Templates::Get().Create<BonusRewardRow>(bonusRowPrefab, *bonusContainer);
    if (row) row->Init(reward.sprite, "x" + std::to_string(reward.count));
  }
}

void BenchGiftBubble::Hide() {
  ElementOf(*this).isTouchable = false;
  Animator::Of(Owner()).SetTrigger(hideTrigger);
}

void BenchGiftBubble::SetPosition() {
  if (!icon || icon->IsBeingDestroyed()) return Owner().Destroy();
  Vector2 place = CentreOf(*icon) - Vector2{0, kAboveIcon};
  auto& element = ElementOf(*this);
  element.PutAt(place - element.Size() * element.GetLayout().pivot);
}
