// Sells the shop's slots, in whichever window they are offered, and knows which are on sale.
#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/shop/Shop.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/shop/ShopTabDataStorage.h"

class ShopController : public ShopSlots, Subscriber {
 public:
  static ShopController& Get() { return Run::Get<ShopController>(); }
  ShopController();

  Event<const ShopSlotData&> OnBought;  // and granted

  bool ShopIsActive() const;  // the player may enter it

  // The action runs once the goods are the player's. With real money that can take long: by then, the window
  // that gave it may have been closed. The placement tells the statistics where it was bought.
  void BuyShopItem(const ShopSlotData& slot, std::function<void()> onRewardAction = {},
                   const std::string& hardPlacement = "shop");

  void BuyShopSlot(const ShopSlotData& slot) override { BuyShopItem(slot); }

  // For those who take real money. Grants what was paid for once, however often it is reported. False: it has
  // to be reported again, as the game can't grant anything yet, or can't write down what it gave.
  static bool CanGrant();  // bought hours need a level that earns, bought days the server's time
  static bool CanBeGranted(const ShopSlotData& slot);  // it may wait for its event or a season
  bool GrantPurchase(const std::string& purchaseId, const std::function<void()>& grant);
  static Task<> GiveOwedPurchases();           // that were made before another device's save was taken
  void IssueReward(const ShopSlotData& slot);  // the slot is paid

  static void RewardShopKit(const ShopKitData& kit, int shopSlotId, const std::string& placement);

  // Whether it is on sale at this moment. Notes when its time on sale began and ended.
  bool CheckSlotActivation(const ShopSlotData& slot);
  bool CheckSlotActivation(int shopSlotId) override;
  bool CheckTab(const ShopTabData& tab) const;

 private:
  struct Purchase {
    std::function<void()> onRewardAction;
    std::string placement;
  };

  bool IsWithinItsTime(const ShopSlotData& slot);
  void BuyForHard(const ShopSlotData& slot);
  void BuyForTokens(const ShopSlotData& slot);
  void ProcessBonus(const ShopSlotData& slot, const std::string& placement);

  std::map<int, Purchase> purchases;  // that were begun, by slot; some are never paid
  bool isInLevel = false;
};
