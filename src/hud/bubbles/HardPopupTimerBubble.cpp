#include "hud/bubbles/HardPopupTimerBubble.h"

#include "hud/bubbles/BubbleLayerController.h"

COMPONENT(HardPopupTimerBubble)

void HardPopupTimerBubble::Show(HardPopup& over) {
  auto* bubble = BubbleLayerController::Make<HardPopupTimerBubble>();
  if (!bubble) return;
  bubble->gems = &over;
  bubble->Follow(over.Owner(), 75);
}

void HardPopupTimerBubble::OnFrame() {
  if (gems) _fill->fill = gems->TimeLeft();
}
