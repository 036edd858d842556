#include "engine/ui/Picture.h"

#include "engine/content/Content.h"
#include "engine/ui/Element.h"
#include "engine/ui/Look.h"
#include "engine/ui/Paintbox.h"

COMPONENT(Picture)

void Picture::SetSprite(SpriteRef newSprite) {
  if (sprite == newSprite) return;
  sprite = std::move(newSprite);
  ground = sprite ? Look::Get().GroundOf(sprite->name) : TextGround{};
  if (pressedSprite) SetPressed(true);  // a finger still holds it
  if (!isBack) Host().ContentChanged();
}

void Picture::SetSprite(std::string_view address) { SetSprite(Content::Get().Load<Sprite>(address)); }

bool Picture::SetPressed(bool pressed) {
  auto& content = Content::Get();
  std::string address = sprite ? sprite->name + "-pressed" : "";
  bool hasArt = sprite && content.Has(address);
  pressedSprite = pressed && hasArt ? content.Load<Sprite>(address) : nullptr;
  return hasArt;
}

std::optional<float> Picture::Measure(int axis) {
  if (isBack) return {};
  if (!sprite) return 0;
  // With a given width the height keeps the sprite's proportions.
  bool hasWidth = axis == 1 && Host().GetLayout().size[0].kind != Length::Fit;
  return hasWidth ? Host().Size().x * sprite->size.y / sprite->size.x : sprite->size[axis];
}

void Picture::Draw(Canvas& canvas, const TextGround&) {
  Rectangle box{0, 0, Host().Size().x, Host().Size().y};
  SpriteStyle style{.tint = tint, .filling = filling, .fill = fill};
  if (material == Material::Grey) style.grey = 1;
  if (material == Material::Outlined) {
    style.outline = 6;
    style.outlineColour = {1, 1, 1, 1};
  }
  if (sprite && sprite->arc.outer > 0) {
    style.arcColour = tint == Colour{} ? Colour{0, 0, 0, 0} : tint;
    style.tint = {};
  }
  if (sprite) canvas.DrawSprite(pressedSprite ? *pressedSprite : *sprite, box, style);
}

const TextGround* Picture::Ground() const {
  if (textOutline) ground = {.outline = textOutline};
  return ground.outline || ground.plain ? &ground : nullptr;
}
