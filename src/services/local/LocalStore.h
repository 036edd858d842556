// A store without money. Its till is services/store.json in the home folder: what stands there was paid for,
// or ordered, and survives everything.
#pragma once
#include "engine/device/KeptRecord.h"
#include "engine/tasks/Routine.h"
#include "services/PlatformStore.h"

class LocalStore : public PlatformStore {
 public:
  LocalStore();
  void Start(std::vector<ProductDefinition> products, StoreListener& listener) override;
  const std::vector<StoreProduct>& Products() const override { return products; }
  std::optional<StoreSubscription> FindSubscription(const std::string& id) const override;
  void Purchase(const std::string& id, const std::string& developerPayload) override;
  Task<bool> RestorePurchases() override;

 private:
  struct Sale {
    std::string product, transaction, developerPayload;
    double time = 0;      // seconds since 1970, as all of these
    double paidTime = 0;  // may lie ahead
    double endTime = 0;   // of a subscription
    bool isGranted = false;
    FIELDS(product, transaction, developerPayload, time, paidTime, endTime, isGranted)
  };
  struct Till {
    std::string key;          // signs the receipts
    std::vector<Sale> sales;  // those not granted yet, and what the player owns for longer
    FIELDS(key, sales)
  };

  Routine<> Open(std::vector<ProductDefinition> definitions);
  Routine<> Sell(StoreProduct product, std::string developerPayload);
  Routine<> AwaitPayment(Sale sale);
  void RenewSubscriptions();
  // Answers the transaction.
  std::string Record(const StoreProduct& product, const std::string& developerPayload, bool isPaid);
  void DeliverAll();
  void Deliver(const std::string& transaction);
  void EndSale(const StoreProduct& product);
  const Sale* FindSale(const std::string& product) const;
  void WriteReceipt(StoreProduct& product) const;

  KeptRecord<Till> till{"services/store.json"};
  std::vector<StoreProduct> products;
  StoreListener* listener = nullptr;
  bool isSelling = false;
  Routines selling, opening;
};
