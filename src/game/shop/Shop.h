// What the tables, records and the application ask of purchases, advertisements and boosts.
#pragma once
#include <string>

#include "engine/base/Log.h"
#include "engine/base/Upward.h"
#include "engine/tasks/Task.h"
#include "game/base/Currency.h"

struct ShopKitElement;
struct ShopSlotData;

struct Subscriptions : Upward<Subscriptions> {
  virtual bool IsSubscriptionActive() { return false; }
  virtual void ResetSubscriptionData() {}
};

struct WebShop : Upward<WebShop> {
  virtual void RestartWebPayment() {}  // where the player pays on the web
};

struct ShopSlots : Upward<ShopSlots> {
  virtual bool CheckSlotActivation(int /*shopSlotId*/) { return false; }  // it is on sale
  virtual void BuyShopSlot(const ShopSlotData&) { Log::Error("Nobody sells the shop's slots"); }
};

// The ways into the shop.
struct CurrencyOffers : Upward<CurrencyOffers> {
  virtual void ShowShop(CurrencyType) {}  // where that currency is sold
  virtual void ShowChests() {}
};

struct Purchases : Upward<Purchases> {
  virtual bool CanRestore() { return false; }
  virtual Task<bool> RestoreTransactions() { return CompletedTask(false); }  // whether the store has answered
};
