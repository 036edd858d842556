#include "shop/slots/FreeChestSlotItem.h"

#include <algorithm>

#include <fmt/format.h>

#include "advertising/AdManager.h"
#include "game/base/ServerTime.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/FreeChestWatchUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/texts/Localization.h"
#include "shop/ShopController.h"
#include "storage/DBHelper.h"

COMPONENT(FreeChestAdButton)
COMPONENT(FreeChestSlotItem)

using enum FreeChestAdButtonState;

static constexpr int kAdsPerDay = 3;

// How many chests of the day were taken

int FreeChests::GetAdsLeft() {
  auto& times = FreeChestWatchUserStorage::Get();
  int taken[] = {times.GetFreeChestFirstAdTakeTime(), times.GetFreeChestSecondAdTakeTime(),
                 times.GetFreeChestThirdAdTakeTime()};
  return int(std::ranges::count(taken, 0));
}

bool FreeChests::IsResting(const ShopSlotData& slot) {
  auto& times = FreeChestWatchUserStorage::Get();
  int rest = slot.restartTime > 0 ? slot.restartTime : PlayerHelper::FreeAdCooldownTime;
  int last = std::max({times.GetFreeChestFirstAdTakeTime(), times.GetFreeChestSecondAdTakeTime(),
                       times.GetFreeChestThirdAdTakeTime()});
  return Utility::GetUnixTime() < last + rest;
}

FreeChestAdButtonState FreeChests::GetState(const ShopSlotData& slot) {
  if (FreeChestWatchUserStorage::Get().GetFreeChestFreeTakeTime() == 0) return FreeState;
  if (GetAdsLeft() == 0) return BigCooldownState;
  return IsResting(slot) ? SmallCooldownState : AdState;
}

void FreeChests::Take(const ShopSlotData& slot, bool isForVideo) {
  auto& times = FreeChestWatchUserStorage::Get();
  DBHelper::AllOrNothing([&] {
    if (!isForVideo) {
      times.SetFreeChestFreeTakeTime();
    } else if (times.GetFreeChestFirstAdTakeTime() == 0) {
      times.SetFreeChestFirstAdTakeTime();
    } else if (times.GetFreeChestSecondAdTakeTime() == 0) {
      times.SetFreeChestSecondAdTakeTime();
    } else if (times.GetFreeChestThirdAdTakeTime() == 0) {
      times.SetFreeChestThirdAdTakeTime();
    } else {
      return;
    }
    ShopController::Get().BuyShopItem(slot, {}, "");
  });
}

// The button

void FreeChestAdButton::Show(const ShopSlotData& slot) {
  _slot = &slot;
  if (!Utility::IsSetTimeDiffServer()) return;
  PlayerHelper::Get().TryUpdateFreeChestTimers();
  auto state = FreeChests::GetState(slot);
  bool canPay = state != AdState || AdManager::Get().adIsAvailable();
  freeState->SetActive(state == FreeState);
  adState->SetActive(state == SmallCooldownState || (state == AdState && canPay));
  adIsUnAvaliable->SetActive(!canPay);
  bigTimer->Owner().SetActive(state == BigCooldownState);
  back->SetSprite(state == FreeState || (state == AdState && canPay) ? activeSprite : restingSprite);
  adImg->SetSprite(ChooseAdIcon());
  adCounter->SetText(fmt::format("{}/{}", FreeChests::GetAdsLeft(), kAdsPerDay));
  int lastTaken = FreeChestWatchUserStorage::Get().GetFreeChestThirdAdTakeTime();
  bigTimer->SetText(Utility::GetLocalizeTime(Utility::GetDailyUpdateTime(lastTaken)));
}

SpriteRef FreeChestAdButton::ChooseAdIcon() const {
  if (PlayerUserStorage::Get().IsAdSkipped()) return noAdSprite;
  return PlayerHelper::Get().TicketsProperty().Get() > 0 ? ticketSprite : adSprite;
}

Task<> FreeChestAdButton::OnClick() {
  if (!_slot || isWatching || !Utility::IsSetTimeDiffServer()) co_return;
  auto& slot = *_slot;
  auto state = FreeChests::GetState(slot);
  if (state == FreeState) FreeChests::Take(slot, false);
  if (state != AdState || !AdManager::Get().adIsAvailable()) co_return;
  isWatching = true;
  co_await AdManager::Get().Watch("free_chest_ad", [&slot] { FreeChests::Take(slot, true); });
  isWatching = false;
}

// The slot

static const ChestData* ReachedChest(int id) {
  auto* chest = ChestStorage::Get().GetObjectByID(id, true);
  return chest && chest->nextLevelId > 0 ? ChestHelper::GetLastChestIndex(chest, true) : chest;
}

void FreeChestSlotItem::ShowContent() {
  ShopSlotItem::ShowContent();
  auto* chest = ReachedChest(_slotData->rewardId);
  if (!chest) return;
  icon->SetSprite(chest->icon);
  widget->Init(*chest, _slotData);
}

void FreeChestSlotItem::Tick() {
  button->Show(*_slotData);
  widget->CheckState();
  bool isFreeTaken = FreeChestWatchUserStorage::Get().GetFreeChestFreeTakeTime() > 0;
  bool mustWait = FreeChests::IsResting(*_slotData) || (isFreeTaken && !AdManager::Get().adIsAvailable());
  background->tint = mustWait ? inactiveColor : activeColor;
}
