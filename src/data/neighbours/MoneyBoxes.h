#pragma once
#include "data/neighbours/Upward.h"

class Element;
struct MoneyBoxData;

// The money box above the level's upgrades: each upgrade drops gems into it.
struct UpgradeMoneyBox : Upward<UpgradeMoneyBox> {
  virtual void ShowIn(Element& /*container*/) {}          // if it is on sale
  virtual void Hide() {}                                  // the upgrades' window closes
  virtual const MoneyBoxData* Data() { return nullptr; }  // of the one that shows
};
