#pragma once
#include "engine/base/Log.h"
#include "engine/base/Upward.h"

struct MoneyBoxWindows : Upward<MoneyBoxWindows> {
  virtual void ShowMoneyBox() { Log::Error("Nobody shows the money box"); }
};
