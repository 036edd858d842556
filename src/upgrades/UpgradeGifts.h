// What comes along with each upgrade that the player buys.
#pragma once
#include <string>
#include <vector>

#include "engine/base/Geometry.h"

class Element;

namespace UpgradeGifts {

struct Gift {
  std::string icon;
  int count = 0;
  friend bool operator==(const Gift&, const Gift&) = default;
};
std::vector<Gift> Now();  // tokens of the season's event, points of the season's pass

void Give(Vector2 from);  // they fly from there, a place on the canvas
void FillMoneyBox(Vector2 from, const Element& box);

}  // namespace UpgradeGifts
