#include "events/progress/windows/ProgressEventRewardWindow.h"

#include "events/progress/windows/ShowRewards.h"

COMPONENT(ProgressEventRewardWindow)

Task<> ProgressEventRewardWindow::ShowAsync(Rewards rewards, WindowPriority priority) {
  co_await Open(priority, [&](auto& window) { window.rewards = rewards; });
}

void ProgressEventRewardWindow::PreInit() {
  GameWindow::PreInit();
  rewards.Stack();
  constexpr int kMostBig = 2;
  bool areFew = rewards.Count() <= kMostBig;
  oneOrTwoElementPanel->SetActive(areFew);
  scrollView->SetActive(!areFew);
  areFew ? ShowRewards(rewards.ToList(), bigPrefab, *bigInfoViewsContainer)
         : ShowRewards(rewards.ToList(), smallPrefab, *smallInfoViewsContainer);
}
