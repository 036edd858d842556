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

// Where a player is led who is short of a currency.
struct CurrencyOffers : Upward<CurrencyOffers> {
  virtual bool IsShopOpen() { return false; }  // and no chest is looked at before it
  virtual void ScrollShopTo(CurrencyType) {}
  virtual void ShowShop(CurrencyType) {}  // where that currency is sold
  virtual void ShowChests() {}
};

// Offers him what he is short of while the shop is closed.
struct BuyWindows : Upward<BuyWindows> {
  virtual bool IsBuyWindowOpen(CurrencyType) { return false; }  // or any of them is loading
  virtual void ShowBuyWindow(CurrencyType type, double missing) {
    Log::Error("Nobody sells the {} of currency {} that are missing", missing, int(type));
  }
};

struct Purchases : Upward<Purchases> {
  virtual bool CanRestore() { return false; }
  virtual Task<bool> RestoreTransactions() { return CompletedTask(false); }  // whether the store has answered
};
