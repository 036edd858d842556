#include "shop/ShopEventController.h"

#include <algorithm>

#include "app/Ticker.h"
#include "engine/base/Lists.h"
#include "game/base/ServerTime.h"
#include "game/base/StartsWith.h"
#include "game/money/PlayerHelper.h"
#include "game/shop/ShopEventUserStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "shop/ShopController.h"
#include "shop/window/ShopWindow.h"
#include "ui/WindowController.h"

STARTS_WITH(Level, ShopEventController::Get().Init())

namespace {

constexpr int kFirstLevelWithSales = 4;

std::vector<ShopSlotData*> SlotsOf(const ShopEventSchedulerData& entry) {
  std::vector<ShopSlotData*> slots;
  if (!entry.shopEvent) return slots;
  for (int id : entry.shopEvent->slots) {
    if (auto* slot = ShopSlotDataStorage::Get().RowToChange(id)) slots.push_back(slot);
  }
  return slots;
}

void NoteThatPlayerIsHere(const ShopEventSchedulerData& entry) {
  auto* record = entry.shopEventUserData();
  if (!record) return;
  record->lastOnlineTime = Utility::GetUnixTime();
  ShopEventUserStorage::Get().UpdateItem(*record);
}

}  // namespace

void ShopEventController::Init() {
  if (_inited) return;
  auto schedulers = ShopEventSchedulerStorage::Get().GetAllSchedulers();
  for (auto* entry : schedulers) DeactivateAction(*entry);
  EndSubscriptions();
  if (!Utility::IsSetTimeDiffServer()) {
    Utility::OnTimeDiffServerSet().Subscribe(this, [this] { Init(); });
    return;
  }
  if (!ShopController::Get().ShopIsActive()) {
    LockedButtonController::Get().OnUnlock.Subscribe(this, [this](TutorialUnlockButtonType) { Init(); });
    return;
  }
  std::ranges::sort(schedulers, {}, &ShopEventSchedulerData::StartTime);
  int now = Utility::GetUnixTime();
  for (auto* entry : schedulers) {
    if (entry->StartTime() > now) {
      _futureSchedulers.push_back(entry);
    } else if (entry->EndTime() >= now) {
      ActivateAction(*entry);
    }
  }
  Update();
  Ticker::OnTick().Subscribe(this, [this] { Update(); });
  WindowController::Get().OnWindowHide.Subscribe(this, [this](BaseWindow&) { Update(); });
  _inited = true;
  OnSalesChanged.Raise();
}

void ShopEventController::Update() {
  if (!Utility::IsSetTimeDiffServer()) return;
  auto* shop = ShopWindow::Get();
  if (!shop || shop->IsHiding()) return UpdateSchedulers();
  for (auto* entry : _activeSchedulers) NoteThatPlayerIsHere(*entry);
}

void ShopEventController::UpdateSchedulers() {
  if (!ShopController::Get().ShopIsActive() || !PlayerHelper::Get().LvlReached(kFirstLevelWithSales)) return;
  int now = Utility::GetUnixTime();
  const auto before = _activeSchedulers;
  for (auto* entry : before) {
    NoteThatPlayerIsHere(*entry);
    if (entry->EndTime() < now || !AnySlotIsOnSale(*entry)) DeactivateAction(*entry);
  }
  for (auto* entry : std::vector(_futureSchedulers)) {
    if (now < entry->StartTime()) continue;
    std::erase(_futureSchedulers, entry);
    ActivateAction(*entry);
  }
  if (_activeSchedulers != before) OnSalesChanged.Raise();
}

bool ShopEventController::AnySlotIsOnSale(const ShopEventSchedulerData& entry) {
  return std::ranges::any_of(SlotsOf(entry),
                             [](auto* slot) { return ShopController::Get().CheckSlotActivation(*slot); });
}

void ShopEventController::ActivateAction(const ShopEventSchedulerData& entry) {
  _activeSchedulers.push_back(&entry);
  auto* record = entry.shopEventUserData();
  bool isNewToPlayer = record && record->lastOnlineTime < entry.StartTime();
  for (auto* slot : SlotsOf(entry)) {
    slot->DisabledFromAction = false;
    if (isNewToPlayer) ShopSlotUserDataStorage::Get().GetDataOrCreateNew(slot->id, true)->Reset();
  }
}

void ShopEventController::DeactivateAction(const ShopEventSchedulerData& entry) {
  std::erase(_activeSchedulers, &entry);
  for (auto* slot : SlotsOf(entry)) slot->DisabledFromAction = true;
}

const ShopEventData* ShopEventController::GetEvent() const {
  return _activeSchedulers.empty() ? nullptr : _activeSchedulers.front()->shopEvent;
}

const ShopEventSchedulerData* ShopEventController::GetScheduler(const ShopSlotData& slot) const {
  for (auto* entry : _activeSchedulers) {
    if (entry->shopEvent && Contains(entry->shopEvent->slots, slot.id)) return entry;
  }
  return nullptr;
}
