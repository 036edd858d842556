// Over the chest of the present stage: each gain flies up and fades.
#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/Text.h"
#include "hud/bubbles/BaseBubble.h"

class ProgressEventChestStageView;

class ProgressEventChestBubble : public BaseBubble {
 public:
  static void Show(ProgressEventChestStageView& stages);

  float startHeight = 0, desiredHeight = 0;
  float flyingDuration = 0, delayBeforeAlphaDuration = 0;
  Ref<Element> flyingTextCanvasGroup;
  Ref<Text> flyingText;
  FIELDS(startHeight, desiredHeight, flyingDuration, delayBeforeAlphaDuration, flyingTextCanvasGroup,
         flyingText)

 private:
  void OnStageProgressAdded(double gain);

  Tween flight;
};
