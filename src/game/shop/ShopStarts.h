#pragma once
#include "engine/base/Upward.h"

struct SubscriptionButton : Upward<SubscriptionButton> {
  virtual void Init() {}
};

struct ShopOffers : Upward<ShopOffers> {
  virtual void Init() {}  // looks up what is offered there; also before the first level
};
