#include "engine/ui/Button.h"

#include "engine/input/Touchable.h"
#include "engine/ui/Element.h"
#include "engine/ui/Look.h"
#include "engine/ui/Picture.h"

COMPONENT(Button)

void Button::OnCreate() {
  auto& touchable = Touchable::Of(Owner());
  touchable.pressed.Subscribe(this, [this](auto&) { SetPressed(true); });
  touchable.released.Subscribe(this, [this](auto&) { SetPressed(false); });
  touchable.clicked.Subscribe(this, [this](auto&) { clicked.Raise(); });
}

void Button::SetInteractable(bool interactable) { ElementOf(*this).isInteractable = interactable; }
bool Button::IsInteractable() const { return ElementOf(*this).IsInteractableInTree(); }

void Button::SetPressed(bool pressed) {
  constexpr float kPage = 900;  // so high is a page that can be tapped anywhere: it stays as it is
  auto& element = ElementOf(*this);
  if (element.Size().y > kPage) return;
  auto* picture = element.Find<Picture>();
  bool sinks = picture && picture->SetPressed(pressed);
  if (sinks) element.ShiftContent({0, pressed ? Look::Get().Number("lip", "pressedShift") : 0});

  pressed ? motion.Finish() : motion.Stop();  // quick taps must not add up
  motion = Tween(this);
  if (pressed) {
    if (!sinks) motion.Scale(element, .94f, .06f);
  } else {
    motion.Scale(element, 1.04f, .07f).Scale(element, 1, .07f);
  }
  motion.InRealTime();
}
