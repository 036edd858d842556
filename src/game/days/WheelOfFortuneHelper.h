// The wheel's rules. Each day brings free spins; others, for a video each, come back one after the other.
#pragma once
#include "game/prizes/ShopKitStorage.h"

struct WheelOfFortuneElementData;
struct WheelOfFortuneUserData;

// What a spin has won. It is the player's before the wheel turns.
struct WheelOfFortuneSpin {
  const WheelOfFortuneElementData* sector = nullptr;
  int index = 0;  // among the active sectors
  ShopKitElement prize;
  double money = 0;  // that skipped time has brought
};

namespace WheelOfFortuneHelper {

bool CanTurn();  // not before the restaurant earns: skipped time would bring nothing
bool HasFreeSpins();
// Seconds until the next spin, and whether that is the free one of the next day.
int GetCoolDownTime(const WheelOfFortuneUserData& userData, bool& isFree);
void BringSpinsBack();  // those that are due by now

WheelOfFortuneSpin Spin(bool isFree);  // draws, counts the spin and gives the prize
// So far clockwise the wheel has to turn for the pointer to rest in that sector, well off its borders.
float DrawRestingAngle(int index, int sectorCount);

}  // namespace WheelOfFortuneHelper
