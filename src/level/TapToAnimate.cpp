#include "level/TapToAnimate.h"

#include "engine/input/Touchable.h"
#include "engine/render/Collider.h"
#include "sound/SoundsManager.h"

COMPONENT(TapToAnimate)

void TapToAnimate::OnCreate() {
  Owner().Add<Collider>().hasShape = true;  // what lies before or behind can be tapped too
  Touchable::Of(Owner()).clicked.Subscribe(this, [this](const Touch&) { OnClick(); });
}

void TapToAnimate::OnClick() {
  OnClickWithoutSound();
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
}
