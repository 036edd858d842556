#include "shop/window/ShopWindow.h"

#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/base/StartsWith.h"
#include "game/conditions/SmartActivatorHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "shop/ChestPreviewWindow.h"
#include "shop/IAPXsollaController.h"
#include "shop/ShopController.h"
#include "shop/offers/ShopOfferController.h"

COMPONENT(ShopWindow)
STARTS_WITH(Game, Run::Get<ShopWays>())

// Where things are sold

int ShopWindow::HardSlotId() {
  constexpr int kHasBoughtFirstGems = 20;
  return SmartActivatorHelper::Get().CheckSmartActivator(kHasBoughtFirstGems) ? 1 : 49;
}

int ShopWindow::EventTokenId() {
  auto* city = CityStorage::Get().GetCityDataByLevel(PlayerUserStorage::Get().GetLevel());
  auto event = city ? city->eventType : EEventType::None;
  return event == EEventType::StoryMode ? 22 : event == EEventType::Progress ? 75 : -1;
}

int ShopWindow::ChestSlotId() {
  auto event =
      LevelIsInEventState::IsInEvent() ? EventScheduleController::Get().CurrentEventType() : EEventType::None;
  if (event == EEventType::StoryMode) return 26;
  if (event == EEventType::Progress) return 68;
  return FeaturesDisablingStorage::IsItemsXpSystemAvailable(false) ? 52 : 8;
}

// Opening and closing

void ShopWindow::Show(int slotId, WindowPriority priority) {
  Open(priority, [slotId](auto& window) { window._slotId = slotId; }).Forget();
}

bool ShopWindow::IsInFront() {
  auto* chest = ChestPreviewWindow::Get();
  return Get() && (!chest || chest->IsHiding());
}

void ShopWindow::PreInit() {
  GameWindow::PreInit();
  shopListAdapter->SetItems(ShopWindowHelper::GetShopInfos());
  if (_slotId > 0) ScrollToShopSlot(_slotId, 0.2f);
  StartRoutine(WatchTimedSlots());
  ShopController::Get().OnBought.Subscribe(this, [this](const ShopSlotData& slot) { TakeOutIfSold(slot); });
  Utility::OnTimeDiffServerSet().Subscribe(this, [this] { UpdateSlots(); });  // the player has come back
}

void ShopWindow::OnHide() {
  GameWindow::OnHide();
  ShopOfferController::Get().Reinit();  // some may have been bought
}

bool ShopWindow::canCloseWindowByEsc() const { return !IAPXsollaController::Get().Processing(); }

void ShopWindow::OnBecomeTopWindowAgain() {
  GameWindow::OnBecomeTopWindowAgain();
  UpdateSlots();  // chests may have been opened
}

// Leading the player

void ShopWindow::ScrollToShopSlot(int slotId, float seconds) {
  leading.Stop();
  leading = StartRoutine(LeadTo(slotId, seconds));
}

Routine<> ShopWindow::LeadTo(int slotId, float seconds) {
  constexpr float kBelowPinnedHeading = 0.08f;
  auto& list = *shopListAdapter;
  int index = list.GetShopInfoIndexBySlotId(slotId);
  if (index < 0) co_return;
  bool isFirstOfTab = list.GetTabIndex(index) == index - 1;
  isFirstOfTab ? list.ScrollToItem(index - 1, seconds)
               : list.ScrollToItem(index, seconds, kBelowPinnedHeading);
  co_await Until([&] { return !list.View().IsMoving(); });
  if (auto* tab = GetShopTabItemByShopSlotId(slotId)) tab->AnimateAttention();
}

ShopTabItem* ShopWindow::GetShopTabItemByShopSlotId(int shopSlotId) const {
  int index = shopListAdapter->GetShopInfoIndexBySlotId(shopSlotId);
  auto* heading = index < 0 ? nullptr : shopListAdapter->FindVisible(shopListAdapter->GetTabIndex(index));
  return heading ? heading->Root().FindBelow<ShopTabItem>() : nullptr;
}

// Selling

void ShopWindow::TakeOutIfSold(const ShopSlotData& slot) {
  if (ShopController::Get().CheckSlotActivation(slot)) return UpdateSlots();
  shopListAdapter->ChangeItems(ShopWindowHelper::GetShopInfos());  // others may take its place
}

Routine<> ShopWindow::WatchTimedSlots() {
  for (;;) {
    co_await Seconds(1);
    if (Utility::IsSetTimeDiffServer() && shopListAdapter->HasEndedSlots())
      shopListAdapter->RemoveEndedSlots();
  }
}

// The ways here from below

static int SlotThatSells(CurrencyType type) {
  switch (type) {
    case CurrencyType::Hard:
      return ShopWindow::HardSlotId();
    case CurrencyType::EventToken:
      return ShopWindow::EventTokenId();
    case CurrencyType::AdTicket:
      return ShopWindow::TICKET_SLOT_ID;
    default:
      return 0;
  }
}

// As long as the shop is closed, its button says when it opens.
static void Enter(int slotId) {
  if (auto* shop = ShopWindow::Get()) return shop->ScrollToShopSlot(slotId);
  for (auto* button : LockedButtonController::Get().GetButtons(TutorialUnlockButtonType::ShopButton)) {
    if (button->Owner().IsActiveInTree() && !button->TryClick()) return;
  }
  ShopWindow::Show(slotId);
}

void ShopWays::ShowShop(CurrencyType type) { Enter(SlotThatSells(type)); }
void ShopWays::ShowChests() { Enter(ShopWindow::ChestSlotId()); }
