// The store that the game was installed from, which also sells for real money inside it. What the player has
// paid for is handed to the listener, at any time after the start, until the game has granted it. So nothing
// is lost if the game ends in the middle of a purchase.
#pragma once
#include <optional>

#include "engine/base/Event.h"
#include "services/Outcome.h"
#include "services/ProductType.h"

struct ProductDefinition {
  std::string id;
  ProductType type = ProductType::Consumable;
};

struct StoreProduct {
  std::string id;
  ProductType type = ProductType::Consumable;
  std::string priceText;  // "$4.99", as the player's country writes it
  double price = 0;
  std::string currency;       // "USD"
  std::string receipt;        // JSON; empty where the player does not have the product
  std::string transactionId;  // of the same purchase
};

struct StoreSubscription {
  bool isSubscribed = false, isExpired = true;
  double purchaseTime = 0, expireTime = 0;  // seconds since 1970
};

enum class PurchaseResult { Complete, Pending };

class StoreListener {
 public:
  virtual ~StoreListener() = default;
  virtual void OnInitialized() = 0;
  virtual void OnInitializeFailed(const std::string& reason) = 0;
  // Pending: the game has not granted it yet, and the store delivers it again later.
  virtual PurchaseResult ProcessPurchase(const StoreProduct& product) = 0;
  virtual void OnDeferredPurchaseReceive(const StoreProduct&) {}  // ordered, but not paid yet
  virtual void OnPurchaseFailed(const StoreProduct& product, const std::string& reason) = 0;
};

class PlatformStore {
 public:
  static PlatformStore& Get();
  virtual ~PlatformStore() = default;

  // Can be called again, to read subscriptions and prices anew. The listener must stay.
  virtual void Start(std::vector<ProductDefinition> products, StoreListener& listener) = 0;
  virtual const std::vector<StoreProduct>& Products() const = 0;  // those the store knows
  virtual std::optional<StoreSubscription> FindSubscription(const std::string& id) const = 0;
  // The payload comes back with the receipt, whenever that is.
  virtual void Purchase(const std::string& id, const std::string& developerPayload = "") = 0;
  virtual Task<bool> RestorePurchases() = 0;  // delivers again what was not granted, or is owned for ever

  std::optional<StoreProduct> Find(const std::string& id) const;
  Event<const StoreProduct&> sold;  // paid and granted; once for each purchase
};
