// Over the chest of the present stage: each gain flies up and fades, and the prize of a stage that is done
// shows for a while.
#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/Text.h"
#include "game/prizes/Rewards.h"
#include "hud/bubbles/BaseBubble.h"

class ProgressEventChestStageView;

class ProgressEventChestBubble : public BaseBubble {
 public:
  static ProgressEventChestBubble* Show(ProgressEventChestStageView& stages);
  void ShowPrizes(const std::vector<RewardRef>& won);

  float startHeight = 0, desiredHeight = 0;
  float flyingDuration = 0, delayBeforeAlphaDuration = 0;
  Ref<Element> flyingTextCanvasGroup;
  Ref<Text> flyingText;
  Ref<Element> finished, prizes;
  std::string prizeTile;  // its template
  FIELDS(startHeight, desiredHeight, flyingDuration, delayBeforeAlphaDuration, flyingTextCanvasGroup,
         flyingText, finished, prizes, prizeTile)

 private:
  void OnStageProgressAdded(double gain);

  Tween flight;
};
