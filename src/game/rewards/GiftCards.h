// The gift cards after a new bench. What is in one is drawn, and the player's, as it opens.
#pragma once
#include "game/chests/ThreeChestStorage.h"

namespace GiftCards {

struct Gift {
  const ShopKitElement* prize = nullptr;  // null: the card was empty
  double money = 0;                       // that skipped time has brought
  float multiplier = 0;                   // of a boost that begins now; one that runs only gets longer
};
Gift Open(const ThreeChestData& card);
double SkipTime(const ShopKitElement& prize);  // gives what the restaurant earns meanwhile

}  // namespace GiftCards
