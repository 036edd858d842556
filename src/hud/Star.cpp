#include "hud/Star.h"

#include <algorithm>

COMPONENT(Star)

void Star::Init(bool isActive, int starColor) {
  size_t lit = std::min(size_t(starColor), starSprites.size() - 1);
  img->SetSprite(starSprites.at(isActive ? lit : 0));
}
