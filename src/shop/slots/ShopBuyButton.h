// The price of a slot, in whatever it is paid with; or how many of it the player has already. It does what
// the template's press says.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

struct ShopSlotData;

class ShopBuyButton : public Component {
 public:
  void Init(const ShopSlotData& slot);
  void SetInactiveState(bool withLockIcon, bool showAsActive = false);
  bool IsInactive() const { return isInactive; }

  static int CountOwned(const ShopSlotData& slot);
  static bool OpenOwnedChests(const ShopSlotData& slot);  // false: there are none

  FIELDS(bckg, currencyImg, lockIcon, price, originalPrice, saleFireGO, saleFirePercent, realSprite,
         hardSprite, essenceSprite, adSprite, accumulatedSprite, inactiveSprite, adIcon)

 private:
  void Show(const SpriteRef& back, const std::string& text, const SpriteRef& icon = {});
  void ShowStorePrice(const ShopSlotData& slot);
  void ShowDiscount(int percent);

  Ref<Picture> bckg, currencyImg, lockIcon;
  Ref<Text> price, originalPrice, saleFirePercent;
  Ref<Element> saleFireGO;
  SpriteRef realSprite, hardSprite, essenceSprite, adSprite, accumulatedSprite, inactiveSprite;  // backs
  SpriteRef adIcon;
  bool isInactive = false;
};
