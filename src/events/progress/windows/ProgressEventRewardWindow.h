#pragma once
#include "engine/ui/Element.h"
#include "game/prizes/Rewards.h"
#include "ui/GameWindow.h"

// Shows what the stages of a progress event brought. The player has it already.
class ProgressEventRewardWindow : public GameWindow<ProgressEventRewardWindow> {
 public:
  static Task<> ShowAsync(Rewards rewards, WindowPriority priority);

  WindowType windowType() const override { return WindowType::FullScreen; }

  FIELDS(oneOrTwoElementPanel, scrollView, bigInfoViewsContainer, smallInfoViewsContainer, bigPrefab,
         smallPrefab)

 private:
  void PreInit() override;

  Rewards rewards;
  Ref<Element> oneOrTwoElementPanel, scrollView, bigInfoViewsContainer, smallInfoViewsContainer;
  std::string bigPrefab, smallPrefab;  // the templates of a reward
};
