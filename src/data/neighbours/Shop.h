#pragma once
#include <string>

#include "data/neighbours/Upward.h"

struct ShopKitElement;

// What the tables and records ask of purchases, advertisements and boosts.
struct Shop {
  virtual ~Shop() = default;
  virtual bool IsSubscriptionActive() { return false; }
  virtual void ResetSubscriptionData() {}
  virtual void RestartWebPayment() {}  // where the player pays on the web
  virtual void RewardShopKitElement(const ShopKitElement&, int /*shopSlotId*/,
                                    const std::string& /*placement*/) {}
  virtual bool IsAdBoostActive() { return false; }
  virtual double ADRevenue() { return 0; }
};
