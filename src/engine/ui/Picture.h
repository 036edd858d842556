// Shows a sprite. As the back of a row, box or button it stretches with its element; otherwise the element
// takes the sprite's size.
#pragma once
#include <string_view>

#include "engine/content/Sprite.h"
#include "engine/render/canvas/SpriteStyle.h"
#include "engine/ui/Graphic.h"

enum class Material { Plain, Grey, Outlined };

class Picture : public Graphic {
 public:
  void SetSprite(SpriteRef sprite);  // null shows nothing
  void SetSprite(std::string_view address);
  const SpriteRef& GetSprite() const { return sprite; }
  bool SetPressed(bool pressed);  // false: its art looks the same under a finger

  Colour tint{};   // multiplied; of a ring or clock it colours the arc
  float fill = 1;  // the share that shows, clockwise from the top if `filling` says nothing else
  SpriteStyle::Filling filling = SpriteStyle::Clockwise;
  Material material = Material::Plain;
  bool isBack = false;
  std::optional<Colour> textOutline;  // of texts that stand on it, in place of what its art wants

  std::optional<float> Measure(int axis) override;
  void Draw(Canvas& canvas, const TextGround& ground) override;
  const TextGround* Ground() const override;

 protected:
  SpriteRef sprite;

 private:
  SpriteRef pressedSprite;  // while a finger is on it
  mutable TextGround ground;
};
