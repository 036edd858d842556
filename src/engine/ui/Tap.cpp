#include "engine/ui/Tap.h"

#include "engine/input/Finger.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"

Vector2 PixelOf(const Element& element) { return CentreOf(element) * ScreenRoot::Get().PixelsPerUnit(); }

bool Tap(Element& element) {
  Vector2 pixel = PixelOf(element);
  auto* touched = element.IsActiveInTree() ? Touches::Get().elements->ObjectAt(pixel) : nullptr;
  // What answers may stand above: a text's button takes the taps for it.
  auto* wanted = element.FindAbove<Touchable>();
  if (!touched || !wanted || touched->FindAbove<Touchable>() != wanted) return false;
  Finger().Tap(pixel);
  return true;
}

bool Tap(Vector3 worldPoint) {
  auto& screen = ScreenRoot::Get();
  Vector2 point = screen.PointOver(worldPoint);
  bool isInWindow = Rectangle{0, 0, screen.Size().x, screen.Size().y}.Contains(point);
  if (!isInWindow || screen.FindTouched(point)) return false;
  Finger().Tap(point * screen.PixelsPerUnit());
  return true;
}
