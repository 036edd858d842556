#pragma once
#include "engine/content/Sprite.h"

struct ShopKitElement;

namespace Utility {

SpriteRef GetKitElementSprite(const ShopKitElement& element);  // null where nothing shows it

}  // namespace Utility
