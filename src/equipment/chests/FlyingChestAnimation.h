// A chest that the player was given flies to the middle of the screen, shows itself, and goes to the HUD.
#pragma once
#include "engine/base/Geometry.h"
#include "engine/content/Sprite.h"

namespace FlyingChestAnimation {

void Play(int chestId, Vector2 startPosition, Vector2 finalPosition, int count, SpriteRef chestSprite);

}  // namespace FlyingChestAnimation
