#include "engine/ui/Text.h"

#include "engine/ui/Element.h"
#include "engine/ui/Paintbox.h"

COMPONENT(Text)

void Text::SetText(std::string newText) {
  if (text == newText) return;
  text = std::move(newText);
  Changed();
}

void Text::SetStyle(const TextStyle& newStyle) {
  style = newStyle;
  Changed();
}

void Text::SetLeast(float share) {
  least = share;
  Changed();
}

void Text::Changed() {
  width = -1;
  Host().ContentChanged();
}

std::optional<float> Text::Measure(int axis) {
  auto& fonts = Paintbox::Get().fonts;
  if (width < 0 || language != fonts.Language()) {
    language = fonts.Language();
    width = fonts.MeasureWidth(text, style);
    room.width = -1;
  }
  if (axis == 0) return width;

  auto& [wide, high] = Host().GetLayout().size;
  TextRoom now{.width = Host().Size().x,
               .height = high.kind == Length::Fixed ? high.value : 0,
               .least = least,
               .breaks = wide.kind != Length::Fit};
  if (now.width != room.width || now.height != room.height || now.breaks != room.breaks) {
    room = now;
    layout = fonts.ShapeText(text, style, room);
  }
  return layout.lines.size() > 1 ? layout.size.y : style.size;  // a line that shrinks keeps its height
}

void Text::Draw(Canvas& canvas, const TextGround& ground) {
  layout.style = style;
  if (ground.outline) layout.style.outlineColour = *ground.outline;
  if (ground.plain) {
    layout.style.colour = *ground.plain;
    layout.style.outline = 0;
  }
  if (colour) layout.style.colour = *colour;
  if (outline) layout.style.outline = *outline;
  canvas.DrawText(layout, {0, 0, Host().Size().x, Host().Size().y}, {Host().GetLayout().align.x, .5f});
}
