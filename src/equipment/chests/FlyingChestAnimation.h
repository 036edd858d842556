// Chests that the player was given fly to the middle of the screen, show themselves, and go to the others in
// the HUD. Whoever gave them has withheld them from there: ChestsOfHud::WithholdChest.
#pragma once
#include "engine/base/Geometry.h"
#include "engine/content/Sprite.h"

namespace FlyingChestAnimation {

void Play(int chestId, int count, Vector2 startPosition, SpriteRef chestSprite);

}  // namespace FlyingChestAnimation
