#include "hud/HudAdButton.h"

COMPONENT(HudAdButton)

void HudAdButton::Show(VisitorTime shown, Picture& empties, bool isOffer) {
  time = shown;
  ring = &empties;
  willHurry = isOffer;
  Owner().SetActive(true);
  _animator->SetTrigger("Show");
  OnFrame();
}

void HudAdButton::OnFrame() {
  if (!ring) return;
  ring->fill = time.Share();
  if (ring->fill <= 0.5f && std::exchange(willHurry, false)) Pulsate();
}
