#pragma once
#include "engine/content/Sprite.h"

enum class BenchUpgradeBonusType { Hard = 1, ExtraReward, SecondaryEventToken };

// What an upgrade of a bench gives besides its revenue.
struct BenchUpgradeReward {
  BenchUpgradeBonusType type{};
  int count = 0;
  SpriteRef sprite;
};
