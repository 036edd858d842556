// Small pictures that fly about: `sparks` and `stars` burst when they are played; `shine` twinkles over what
// it stands in, and `dreams` rise, for as long as they are shown.
#pragma once
#include <string>
#include <vector>

#include "engine/content/Sprite.h"
#include "engine/ui/Graphic.h"

class Effect : public Graphic {
 public:
  static std::vector<std::string> Names();
  std::string name;

  void Play();
  OPERATIONS(Play)

  void OnEnable() override;
  void Draw(Canvas& canvas, const TextGround& ground) override;

 private:
  SpriteRef sprite;
  double began = -1e9;
  uint32_t seed = 0;
};
