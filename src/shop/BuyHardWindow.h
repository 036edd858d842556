// Opens where the player is short of gems or event tokens: sells the pack that covers what is missing, or
// leads to the shop.
#pragma once
#include "engine/ui/Picture.h"
#include "game/base/Currency.h"
#include "shop/slots/ShopSlotItem.h"
#include "ui/GameWindow.h"

class BuyHardWindow : public GameWindow<BuyHardWindow>, public IShopSlotProxy {
 public:
  static Task<> ShowAsync(CurrencyType currency, double difference, WindowPriority priority);
  static const ShopSlotData* FindSlot(CurrencyType currency, double difference);

  CurrencyType SoldCurrency() const { return currency; }
  WindowType windowType() const override { return WindowType::WindowMode; }
  bool CallOnBecomeTopWindowAgain() const override { return false; }
  void OnBecomeTopWindowAgain() override;

  const std::vector<Ref<ShopRowInfo>>& Templates() const override { return templates; }

  FIELDS(_slotItem, _icon, _notEnoughText, _checkoutText)
  OPERATIONS(ShopButtonClick)

 private:
  void PreInit() override;
  void ShopButtonClick();

  Ref<ShopSlotItem> _slotItem;
  Ref<Picture> _icon;
  Ref<Text> _notEnoughText, _checkoutText;
  CurrencyType currency = CurrencyType::Hard;
  double _difference = 0;                   // what is missing
  std::vector<Ref<ShopRowInfo>> templates;  // none: the slot stands alone
};
