#include "engine/ui/Shade.h"

#include "engine/render/canvas/Canvas.h"
#include "engine/ui/Element.h"

COMPONENT(Shade)

void Shade::Draw(Canvas& canvas, const TextGround&) {
  canvas.DrawRectangle({0, 0, Host().Size().x, Host().Size().y}, colour);
}
