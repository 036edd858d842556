// What the tables, records and the application ask of purchases, advertisements and boosts.
#pragma once
#include <string>

#include "data/neighbours/Upward.h"
#include "engine/base/Log.h"

struct ShopKitElement;

struct Subscriptions : Upward<Subscriptions> {
  virtual bool IsSubscriptionActive() { return false; }
  virtual void ResetSubscriptionData() {}
};

struct WebShop : Upward<WebShop> {
  virtual void RestartWebPayment() {}  // where the player pays on the web
};

struct KitRewards : Upward<KitRewards> {
  virtual void RewardShopKitElement(const ShopKitElement&, int shopSlotId, const std::string& placement) {
    Log::Error("Nobody grants what kits hold: the reward of slot {} for {} is lost", shopSlotId, placement);
  }
};

struct Boosts : Upward<Boosts> {
  virtual bool IsAdBoostActive() { return false; }
  virtual double ADRevenue() { return 0; }
};
