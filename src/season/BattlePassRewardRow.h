#pragma once
#include "engine/animation/Animator.h"
#include "game/season/BattlePassProgress.h"
#include "season/BattlePassRewardView.h"

// A level of the season with its prizes.
class BattlePassRewardRow : public Component {
 public:
  void Init(int level);
  BattlePassRewardView& Prize(BattlePassTrack track) const;

  void ShowReached(bool isReached);
  void ShowPrizes(BattlePassProgress& progress);  // as reached: which are taken, and which wait
  void ShowLine(float share);                     // of its piece of the line that joins the levels
  void PlayUnlock() { levelAnimator->SetTrigger("unlock"); }

  FIELDS(freeRewardView, normalRewardView, eliteRewardView, levelAnimator, activeLevelIcon, inActiveLevelIcon,
         activeleveltext, inActiveleveltext, activeProgressLine)

 private:
  int level = 0;
  Ref<BattlePassRewardView> freeRewardView, normalRewardView, eliteRewardView;
  Ref<Animator> levelAnimator;
  Ref<Element> activeLevelIcon, inActiveLevelIcon;
  Ref<Text> activeleveltext, inActiveleveltext;
  Ref<Element> activeProgressLine;
};
