// The shop: everything that is on sale now, in one long list.
#pragma once
#include "game/shop/Shop.h"
#include "shop/window/ShopListAdapter.h"
#include "ui/GameWindow.h"

class ShopWindow : public GameWindow<ShopWindow>, public IShopSlotProxy {
 public:
  static constexpr int TICKET_SLOT_ID = 32;
  static int HardSlotId();
  static int EventTokenId();  // -1: no event is played
  static int ChestSlotId();

  // Leads the player to that slot.
  static void Show(int slotId = 0, WindowPriority priority = WindowPriority::FromClick);
  static bool IsInFront();  // it is open, and no chest is looked at before it
  void ScrollToShopSlot(int slotId, float seconds = 0.6f);

  // What the player has, or what is on sale, has changed.
  void UpdateSlots() { shopListAdapter->RemoveEndedSlots(); }
  ShopSlotItem* GetSlotItemByShopSlotId(int shopSlotId) const {
    return shopListAdapter->FindSlot(shopSlotId);
  }
  ShopTabItem* GetShopTabItemByShopSlotId(int shopSlotId) const;

  const std::vector<Ref<ShopRowInfo>>& Templates() const override { return shopListAdapter->Templates(); }

  WindowType windowType() const override { return WindowType::FullScreen; }
  bool SilencesLevel() const override { return true; }
  bool canCloseWindowByEsc() const override;
  bool HasMultiTouch() const override { return false; }
  void OnBecomeTopWindowAgain() override;
  void OnHide() override;

  FIELDS(shopListAdapter)

 private:
  void PreInit() override;
  void TakeOutIfSold(const ShopSlotData& slot);
  Routine<> LeadTo(int slotId, float seconds);
  Routine<> WatchTimedSlots();

  Ref<ShopListAdapter> shopListAdapter;
  int _slotId = 0;
  RoutineHandle leading;
};

// Balances, prices and other features lead the player here.
class ShopWays : public CurrencyOffers {
 public:
  void ShowShop(CurrencyType type) override;
  void ShowChests() override;
};
