// Over the event's investor: the tokens that he has for the player, or the time until then.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "hud/bubbles/BaseBubble.h"

class ProgressEventInvestorView;

class ProgressEventInvestorBubble : public BaseBubble {
 public:
  static void Show(ProgressEventInvestorView& investor);

  void OnFrame() override;
  void OnClick();

  Ref<Text> tokenCountText, timeText;
  Ref<Picture> tokenImage, timerImage;
  FIELDS(tokenCountText, timeText, tokenImage, timerImage)
  OPERATIONS(OnClick)

 private:
  Ref<ProgressEventInvestorView> investor;
};
