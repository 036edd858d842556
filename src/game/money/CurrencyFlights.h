#pragma once
#include "engine/base/Geometry.h"
#include "engine/base/Upward.h"
#include "game/base/Currency.h"

struct CurrencyFlights : Upward<CurrencyFlights> {
  // Lets what was given fly from there, a place on the canvas, to the HUD, which shows it then.
  virtual void CreateCurrencyTakeAnimation(CurrencyType, double /*count*/, Vector2 /*from*/) {}
};
