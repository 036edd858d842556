// The thin bar that shows, while a view scrolls, how far it is.
#pragma once
#include "engine/content/Sprite.h"
#include "engine/ui/Graphic.h"

class ScrollBar : public Graphic {
 public:
  static ScrollBar& AddTo(Element& view, bool isHorizontal);

  // `seen` is the share of the content that is in view, `at` how far that is from the content's beginning.
  void Show(float at, float seen, bool isMoving);

  void Draw(Canvas& canvas, const TextGround& ground) override;

 private:
  bool isHorizontal = false;
  float at = 0, seen = 1;
  SpriteRef thumb;
};
