#include "season/BpRewardWindowView.h"

#include "season/ShowPrizes.h"

COMPONENT(BpRewardWindowView)

void BpRewardWindowView::PreInit() {
  constexpr size_t MIN_REWARD_FOR_SCROLL = 17, MAX_REWARD_FOR_CENTER_ALIGNMENT = 3;
  WindowView::PreInit();
  auto& rewards = Context.Rewards;
  ShowPrizes(*prize, rewards);
  scroll->SetEnabled(rewards.size() >= MIN_REWARD_FOR_SCROLL);
  grid->ChangeLayout().align.x = rewards.size() <= MAX_REWARD_FOR_CENTER_ALIGNMENT ? .5f : 0;
}
