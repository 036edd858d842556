// How far the present stage of a progress event is; full when all are done.
#pragma once
#include "engine/ui/Bar.h"
#include "engine/ui/Effect.h"
#include "engine/ui/Text.h"

class ProgressEventProgressBar : public Component {
 public:
  void OnFirstFrame() override;
  void OnFrame() override;

  Ref<Element> fillBackgroundTransform;
  Ref<Bar> fillImage;
  Ref<Text> progressText, maxText;
  Ref<Effect> starParticles;
  FIELDS(fillBackgroundTransform, fillImage, progressText, maxText, starParticles)

 private:
  double shown = -1;
  int shownStage = 0;
};
