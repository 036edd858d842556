// Sales: slots that are on sale only while their event runs. While the shop is open nothing changes in it.
#pragma once
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "game/shop/ShopEventStorage.h"

struct ShopSlotData;

class ShopEventController : Subscriber {
 public:
  static ShopEventController& Get() { return Run::Get<ShopEventController>(); }

  Event<> OnSalesChanged;  // one has begun or ended

  void Init();  // begins once the player may enter the shop
  void Update();

  const ShopEventData* GetEvent() const;                                       // that runs; null: none
  const ShopEventSchedulerData* GetScheduler(const ShopSlotData& slot) const;  // by which the slot is on sale

 private:
  void UpdateSchedulers();
  void ActivateAction(const ShopEventSchedulerData& entry);
  void DeactivateAction(const ShopEventSchedulerData& entry);
  static bool AnySlotIsOnSale(const ShopEventSchedulerData& entry);

  std::vector<const ShopEventSchedulerData*> _activeSchedulers, _futureSchedulers;
  bool _inited = false;
};
