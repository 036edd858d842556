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

void Button::SetInteractable(bool interactable) {
  static_cast<Element&>(Owner()).isInteractable = interactable;
}
bool Button::IsInteractable() const { return static_cast<Element&>(Owner()).IsInteractableInTree(); }

void Button::SetPressed(bool pressed) {
  auto& element = static_cast<Element&>(Owner());
  auto* picture = element.Find<Picture>();
  bool sinks = picture && picture->SetPressed(pressed);
  element.ShiftContent({0, sinks && pressed ? Look::Get().Number("lip", "pressedShift") : 0});
  if (!sinks) element.SetScale(pressed ? Vector3{.95f, .95f, 1} : Vector3{1, 1, 1});
}
