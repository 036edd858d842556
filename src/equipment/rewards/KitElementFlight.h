#pragma once
#include <functional>

#include "engine/base/Geometry.h"

struct RewardData;
struct ShopKitElement;

// A thing that the player was given flies from a place on the canvas to where the HUD keeps it. What has no
// place there doesn't.
void LetKitElementFly(const ShopKitElement& element, Vector2 from);
void LetRewardFly(const RewardData& reward, Vector2 from);

// Doubled income, from the boosts' button to the coins by way of the screen's middle.
void LetDoubledIncomeFly(std::function<void()> land);
