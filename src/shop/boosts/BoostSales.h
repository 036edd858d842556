// The boosts that are sold for gems, and used up first where the player has some as a present.
#pragma once

namespace BoostSales {

enum Kind { X2, X5, SkipTime };

int PriceOf(Kind kind);
int FreeCountOf(Kind kind);
// False: the player can't pay, and is led to where gems are sold; or it would bring nothing.
bool Buy(Kind kind, bool isPresent = false);
bool IsOfUse(Kind kind);  // at this moment
double MoneyOfSkippedTime();

}  // namespace BoostSales
