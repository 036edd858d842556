// What the tables and records ask of the game's rules.
#pragma once
#include "engine/base/Upward.h"

struct FeatureActivation : Upward<FeatureActivation> {
  virtual bool CheckSmartActivator(int smartActivatorId) { return smartActivatorId == 0; }
};
