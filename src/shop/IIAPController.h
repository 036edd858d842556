// A way to pay with real money. What was paid for comes by itself, at any time, to the ShopController.
#pragma once
#include <string>

struct IIAPController {
  // The web shop where it is open to this player, else the store that the game came from.
  static IIAPController& Get();
  static void AskForLatePayments();  // what couldn't be granted when it was paid for perhaps can be now
  virtual ~IIAPController() = default;

  virtual bool Inited() const = 0;
  virtual void InitiatePurchase(const std::string& storeId) = 0;

  // "$4.99", and as a number. The fake ones are the old prices that stand crossed out beside these.
  virtual std::string GetLocalPrice(const std::string& storeId) const = 0;
  virtual float GetLocalPriceFloat(const std::string& storeId) const = 0;
  virtual std::string GetFakePrice(const std::string& storeId) const = 0;
  virtual float GetFakePriceFloat(const std::string& storeId) const = 0;
};

// Some ids name the platform: "gems_{0}".
std::string PlatformStoreId(const std::string& storeId);
