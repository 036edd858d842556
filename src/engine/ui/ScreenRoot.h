// The root of the interface. It is 1080 units wide on a phone; a window of any shape shows at least 1080 x
// 1920 units. What is added later lies in front.
#pragma once
#include "engine/content/Sprite.h"
#include "engine/render/Collider.h"
#include "engine/ui/Element.h"

class ScreenRoot : public Element {
 public:
  explicit ScreenRoot(std::string name);
  static ScreenRoot& Get();  // made on first use

  // Lets texts look as the language writes them: see Fonts. Their words are the game's affair.
  void SetLanguage(std::string_view language);
  // In pixels; the safe area is what the device's edges and cut-outs leave free. In a window wider than a
  // tablet it is the middle part, so that fingers and eyes find everything together.
  void SetWindow(Vector2 pixels, Edges outsideSafeArea = {});
  Vector2 Pixels() const { return window; }
  float PixelsPerUnit() const { return pixelsPerUnit; }
  const Edges& OutsideSafeArea() const { return outsideSafeArea; }  // in units

  // Where the main camera shows a place in the world, in units. Far off the screen without a camera.
  Vector2 PointOver(Vector3 worldPoint) const;
  Rectangle BoxOver(const Bounds& worldBox) const;
  // What of the level the main camera shows at a pixel, whatever element lies over it.
  std::optional<Collider::Hit> HitLevel(Vector2 pixel) const;

  const Canvas& Paint();  // a picture of all, for a CanvasRenderer

 private:
  Vector2 window;
  float pixelsPerUnit = 1;
  Edges covered, outsideSafeArea;  // the same in pixels and in units
};
