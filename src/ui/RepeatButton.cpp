#include "ui/RepeatButton.h"

#include "engine/base/Time.h"
#include "engine/input/Touchable.h"
#include "engine/ui/Element.h"
#include "sound/SoundsManager.h"

COMPONENT(RepeatButton)

void RepeatButton::OnCreate() {
  auto& touchable = Touchable::Of(Owner());
  touchable.pressed.Subscribe(this, [this](const Touch&) { Press(); });
  touchable.released.Subscribe(this, [this](const Touch&) { Release(); });
  Release();
}

void RepeatButton::Press() {
  isPointDown = true;
  _lastTime = Time::Now() - _currentDelay;
  OnFrame();  // also for the shortest tap
}
void RepeatButton::Release() {
  isPointDown = false;
  _currentDelay = startDelayTime;
}

void RepeatButton::OnFrame() {
  bool isDue = isPointDown && float(Time::Now() - _lastTime) >= _currentDelay;
  if (!isDue || !ElementOf(*this).IsInteractableInTree()) return;
  _lastTime = Time::Now();
  if (_currentDelay > maxDelayTime) _currentDelay = std::max(0.01f, _currentDelay - step);
  SoundsManager::Get().PlayOneShotFXWithPause(AudioClips::REPEATBUTTON_CLICK, 0.1f);
  if (auto operation = FindOperation(Owner(), press)) operation({});
  clicked.Raise();
}
