// Features that begin with the game, or anew with each level. Those that aren't built yet do nothing.
#pragma once
#include "data/neighbours/Upward.h"

// With the game
struct Tutorial : Upward<Tutorial> {
  virtual void Init() {}
  virtual void StartTutorial() {}  // the level can be played
};
struct RateUs : Upward<RateUs> {
  virtual void Init() {}
};

// With each level
struct Banners : Upward<Banners> {
  virtual void Init() {}
};
struct SubscriptionButton : Upward<SubscriptionButton> {
  virtual void Init() {}
};
struct ShopOffers : Upward<ShopOffers> {
  virtual void Init() {}  // looks up what is offered there; also before the first level
};
