// What the shop offers at the moment, outside of it: some offers come up by themselves now and then, and the
// HUD keeps a button for each of the best.
#pragma once
#include <vector>

#include "engine/base/Event.h"
#include "game/shop/ShopOfferStorage.h"

struct ShopOfferUserData;
struct ShopSlotData;

class ShopOfferController : Subscriber {
 public:
  static ShopOfferController& Get() { return Run::Get<ShopOfferController>(); }
  ShopOfferController();

  Event<> OnActiveOffersChanged;

  void Init();    // at certain moments of the game: the offers come up whose time has come
  void Reinit();  // looks up what is on offer
  const std::vector<const ShopOfferData*>& GetActiveOffers() const { return activeElements; }

  static void ShowOfferWindow(const ShopOfferData& data, bool fromClick, bool fullScreen = false);
  static bool CanAutoShowOffer(const ShopOfferData& data);
  static const ShopSlotData* GetShopSlot(const ShopOfferData& data);  // null: there is nothing to sell

 private:
  static std::vector<const ShopOfferData*> FindOnSale();
  static void AutoShow(std::vector<const ShopOfferData*> offers);

  std::vector<const ShopOfferData*> activeElements;
};
