// Sells on a web page to players whose country the platform's store doesn't serve. The page may be closed, or
// the game killed, before the money has come: so each order is remembered until it is granted, and asked
// about whenever the game starts or comes back.
#pragma once
#include <map>
#include <string>

#include "engine/base/Run.h"
#include "engine/tasks/Task.h"
#include "game/shop/Shop.h"
#include "services/WebPayment.h"
#include "shop/IIAPController.h"

class IAPXsollaController : public IIAPController, public WebShop {
 public:
  static IAPXsollaController& Get() { return Run::Get<IAPXsollaController>(); }

  static bool NeedUsexsolla();  // by the player's country

  Task<> Init();                      // ends when the order is known whose page was open as the game ended
  void RestartWebPayment() override;  // the game has come back
  bool Inited() const override { return NeedUsexsolla() && WebPayment::Get().HasToken(); }
  void InitiatePurchase(const std::string& storeId) override;
  bool Processing() const { return isProcessing; }  // the page is open

  Task<> CheckProblemTransactions();  // grants the orders that were paid late

  std::string GetLocalPrice(const std::string& storeId) const override;
  float GetLocalPriceFloat(const std::string& storeId) const override;
  std::string GetFakePrice(const std::string& storeId) const override;
  float GetFakePriceFloat(const std::string& storeId) const override;

 private:
  Task<> ComeBack();
  Task<> LoadCatalogue();
  Task<> Order(std::string storeId);
  Task<Outcome<WebOrder>> FindOrMakeOrder(const ShopSlotData& slot);
  Task<> CheckTransaction();
  Task<bool> CheckOrder(int orderId, bool isLate);  // false: its goods couldn't be given yet
  const WebItem* Find(const std::string& sku) const;

  std::map<std::string, WebItem> catalogue;
  bool isProcessing = false, isChecking = false, hasToCheck = false;
};
