#include "shop/offers/ShopOfferController.h"

#include <algorithm>

#include "app/InformationWindows.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/base/StartsWith.h"
#include "game/level/LevelHelper.h"
#include "game/money/TokenUserStorage.h"
#include "game/player/ActiveTutorial.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/shop/ShopOfferUserStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/benches/Bench.h"
#include "shop/MoneyBoxController.h"
#include "shop/ShopController.h"
#include "shop/ShopEventController.h"
#include "shop/offers/KitOfferWindows.h"
#include "shop/offers/PlainOfferWindows.h"
#include "shop/subscription/SubscriptionWindow.h"

STARTS_WITH(Level, ShopOfferController::Get())

static ShopOfferUserData& RecordOf(const ShopOfferData& data) {
  return *ShopOfferUserStorage::Get().GetDataOrCreateNew(data.id, true);
}

ShopOfferController::ShopOfferController() {
  LockedButtonController::Get().OnUnlock.Subscribe(this, [this](TutorialUnlockButtonType type) {
    if (type == TutorialUnlockButtonType::ShopButton) Reinit();
  });
  ShopEventController::Get().OnSalesChanged.Subscribe(this, [this] { Reinit(); });
  LevelController::Get().OnLevelGameObjectLoaded.Subscribe(this, [this] { Init(); });
  LevelNews::Get().benchInstalled.Subscribe(this, [this](Bench&) {  // offers can wait for an event's station
    if (EventScheduleController::Get().IsProgressEvent()) Init();
  });
  LevelNews::Get().benchUpgraded.Subscribe(this, [this](Bench& bench) {
    if (LevelIsInEventState::IsInEvent() && LevelHelper::Get().NeedAddTable(bench.Lvl())) Init();
  });
  Utility::OnTimeDiffServerSet().Subscribe(this, [this] { Reinit(); });  // the player has come back
}

void ShopOfferController::Init() {
  auto onSale = FindOnSale();
  AutoShow(onSale);
  Reinit();
}

void ShopOfferController::Reinit() {
  if (!Utility::IsSetTimeDiffServer()) return;
  activeElements = FindOnSale();
  std::erase_if(activeElements, [](auto* offer) { return offer->dontShowInHUD; });
  OnActiveOffersChanged.Raise();
}

std::vector<const ShopOfferData*> ShopOfferController::FindOnSale() {
  std::vector<const ShopOfferData*> found;
  for (auto& offer : ShopOfferStorage::Get().All()) {
    auto* slot = GetShopSlot(offer);
    if (!slot || !ShopController::Get().CheckSlotActivation(*slot)) continue;
    bool isMoneyBox = slot->rewardType == SlotRewardType::MoneyBox;
    if (!isMoneyBox || MoneyBoxController::Get().CanBePurchased()) found.push_back(&offer);
  }
  return found;
}

// A money box is worth an offer when it is full.
const ShopSlotData* ShopOfferController::GetShopSlot(const ShopOfferData& data) {
  auto& slots = ShopSlotDataStorage::Get();
  if (data.offerWindowType != OfferWindowType::MoneyBox) return slots.GetObjectByID(data.shopSlotId);
  auto& boxes = MoneyBoxController::Get();
  auto& box = boxes.GetCurrentLevelConfig();
  bool isFull = boxes.IsLevelPiggyBankEnabled() && boxes.Tokens().count >= box.maximumTokenCount;
  return isFull ? slots.GetObjectByID(box.slotId) : nullptr;
}

bool ShopOfferController::CanAutoShowOffer(const ShopOfferData& data) {
  if (data.showOnlyInEvent && !LevelIsInEventState::IsInEvent()) return false;
  auto& record = RecordOf(data);
  if (Utility::NeedUpdateDailyTimer(record.lastWatchTime)) record.Clear();
  return record.countOfWatchToday < data.countOfWatchesPerDay &&
         Utility::GetUnixTime() >= record.lastWatchTime + SettingsStorage::Get().GetOfferCooldown();
}

// In an event only its own offers appear, and they don't wait for one another.
static bool IsItsTurn(const ShopOfferData& offer) {
  if (offer.showOnlyInEvent != LevelIsInEventState::IsInEvent()) return false;
  int last = PlayerUserStorage::Get().GetLastOfferShowTime();
  return offer.showOnlyInEvent ||
         Utility::GetUnixTime() >= last + SettingsStorage::Get().GetOfferGlobalCooldown();
}

void ShopOfferController::AutoShow(std::vector<const ShopOfferData*> offers) {
  bool isTaught = ActiveTutorial::Get().id != ActiveTutorial::kNone;
  if (isTaught || !TutorialUserDataStorage::Get().IsStepComplete(Lesson::OpenChest)) return;
  std::erase_if(offers, [](auto* offer) { return !CanAutoShowOffer(*offer); });
  std::ranges::sort(offers, std::greater(), &ShopOfferData::priority);
  int shown = 0;
  for (auto* offer : offers) {
    if (!IsItsTurn(*offer)) continue;
    auto& record = RecordOf(*offer);
    record.lastWatchTime = Utility::GetUnixTime();
    ++record.countOfWatchToday;
    ShopOfferUserStorage::Get().UpdateItem(record);
    PlayerUserStorage::Get().SetLastOfferShowTime(record.lastWatchTime);
    ShowOfferWindow(*offer, false);
    if (++shown >= SettingsStorage::Get().GetCountOfOffersOnStart()) return;
  }
}

static void ShowChest(int slotId) {
  auto* slot = ShopSlotDataStorage::Get().GetObjectByID(slotId);
  bool isChest =
      slot && (slot->rewardType == SlotRewardType::Chest || slot->rewardType == SlotRewardType::FreeChest);
  if (isChest) ChestInformation::Get().ShowChestPreview(slot->rewardId, true, nullptr);
}

void ShopOfferController::ShowOfferWindow(const ShopOfferData& data, bool fromClick, bool fullScreen) {
  auto priority = fromClick ? WindowPriority::FromClick : WindowPriority::First;
  switch (data.offerWindowType) {
    case OfferWindowType::None:
      return ShowChest(data.shopSlotId);
    case OfferWindowType::StarterPack:
      return StarterPackOfferWindow::Show(data, fullScreen, priority).Forget();
    case OfferWindowType::AdSkip:
      return AdSkipOfferWindow::Show(data, fullScreen, priority).Forget();
    case OfferWindowType::Kit:
      return SpecialOfferWindow::Show(data, fullScreen, priority).Forget();
    case OfferWindowType::x2:
      return X2OfferWindow::Show(data, fullScreen, priority).Forget();
    case OfferWindowType::Subscription:
      return SubscriptionWindow::ShowAsync(priority).Forget();
    case OfferWindowType::x4:
      return X4OfferWindow::Show(data, fullScreen, priority).Forget();
    case OfferWindowType::MoneyBox:
      return MoneyBoxController::Get().ShowWindow(false, priority);
  }
}
