// The stages of a progress event in the HUD, and the time that is left. The chest opens the list of stages;
// the bar leads the camera to the treasure.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Text.h"

class ProgressEventProgressPanel : public Component, public Published<ProgressEventProgressPanel> {
 public:
  void OnEnable() override { StartRoutine(Refresh()); }

  Ref<Text> stageText, timerText;
  FIELDS(stageText, timerText)
  OPERATIONS(OnStageClick, OnProgressBarClick)

 private:
  void OnStageClick();
  void OnProgressBarClick();
  Routine<> Refresh();
};
