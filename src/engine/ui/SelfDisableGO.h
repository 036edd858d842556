#pragma once
#include "engine/ui/Element.h"

// For notices: fades in when it is shown, stays for its time, fades out and hides.
class SelfDisableGO : public Component {
 public:
  Ref<Element> canvasGroup;  // what fades
  float activeTime = 0;      // seconds
  int animationFrameCount = 10;
  FIELDS(canvasGroup, activeTime, animationFrameCount)

  void OnEnable() override;

 private:
  Routine<> ShowAnimation(bool isHiding);
  Routine<> WaitHide();
};
