#pragma once
#include "engine/base/Log.h"
#include "engine/base/Upward.h"

class Element;

// The money box above the level's upgrades: each upgrade drops gems into it.
struct UpgradeMoneyBox : Upward<UpgradeMoneyBox> {
  virtual void ShowIn(Element& /*container*/) {}  // if it is on sale
  virtual bool IsActive() { return false; }       // it shows
  virtual void Hide() {}                          // the upgrades' window closes
};

struct MoneyBoxWindows : Upward<MoneyBoxWindows> {
  virtual void ShowMoneyBox() { Log::Error("Nobody shows the money box"); }
};
