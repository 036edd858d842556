// Sells through the platform's store.
#pragma once
#include "engine/base/Run.h"
#include "game/shop/Shop.h"
#include "services/PlatformStore.h"
#include "shop/IIAPController.h"

class IAPController : public IIAPController, public Purchases, StoreListener {
 public:
  static IAPController& Get() { return Run::Get<IAPController>(); }

  void Init();  // can be called again, to learn of renewed subscriptions
  bool Inited() const override { return isInited; }
  void InitiatePurchase(const std::string& storeId) override;
  bool CanRestore() override { return isInited; }
  Task<bool> RestoreTransactions() override;  // what was paid for and not granted yet is delivered again
  Task<> RestoreSoon();  // the same, as soon as the game can grant it, and again until the store answers
  bool ArePurchasesRestored() const { return areRestored; }  // since the start of the game

  std::string GetLocalPrice(const std::string& storeId) const override;
  float GetLocalPriceFloat(const std::string& storeId) const override;
  std::string GetFakePrice(const std::string& storeId) const override;
  float GetFakePriceFloat(const std::string& storeId) const override;
  std::optional<StoreProduct> GetProductByStoreId(const std::string& storeId) const;

 private:
  void OnInitialized() override;
  void OnInitializeFailed(const std::string& reason) override;
  Task<> InitLater();
  PurchaseResult ProcessPurchase(const StoreProduct& product) override;
  void OnPurchaseFailed(const StoreProduct& product, const std::string& reason) override;

  std::pair<std::string, std::string> GetPrice(const std::string& storeId) const;  // currency and amount
  bool isInited = false, areRestored = false;
  bool isRestoring = false, hasToRestore = false;
};
