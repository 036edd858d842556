// How long the gems over a new bench stay.
#pragma once
#include "engine/ui/Picture.h"
#include "hud/bubbles/BaseBubble.h"
#include "level/benches/HardPopup.h"

class HardPopupTimerBubble : public BaseBubble {
 public:
  static void Show(HardPopup& gems);

  void OnFrame() override;

  Ref<Picture> _fill;
  FIELDS(_fill)

 private:
  Ref<HardPopup> gems;
};
