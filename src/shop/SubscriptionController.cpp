#include "shop/SubscriptionController.h"

#include "app/Ticker.h"
#include "engine/base/Time.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "hud/buttons/LockedButtonController.h"
#include "shop/IAPController.h"
#include "shop/IAPXsollaController.h"
#include "shop/ShopController.h"
#include "shop/subscription/SubscriptionWindow.h"

namespace {

constexpr int kFirstTimeKit = 11, kDailyKit = 12;
constexpr int kDay = 24 * 3600;
constexpr double kSecondsBetweenQuestions = 600;

int ToLocal(double utc) {
  return int(int64_t(utc) + Utility::GetUnixDateTimeWithRegion() - Utility::GetUnixTime());
}

std::optional<StoreSubscription> FromStore() {
  return PlatformStore::Get().FindSubscription(SubscriptionController::AD_SKIP_PACK_SUBSCRIPTION_STORE_ID);
}

}  // namespace

int SubscriptionController::LocalNow() { return int(Utility::GetUnixDateTimeWithRegion()); }

SubscriptionUserData& SubscriptionController::Record() const {
  return *SubscriptionUserStorage::Get().GetDataOrCreateNew(1, true);
}
void SubscriptionController::Save() { SubscriptionUserStorage::Get().UpdateItem(Record()); }

const ShopKitData& SubscriptionController::GetFirstTimeKit() const {
  return *ShopKitStorage::Get().GetObjectByID(kFirstTimeKit);
}
const ShopKitData& SubscriptionController::GetDailyKit() const {
  return *ShopKitStorage::Get().GetObjectByID(kDailyKit);
}

Task<> SubscriptionController::Init() {
  if (!PlayerUserStorage::Get().IsTicketsAvailable()) co_return;
  // A purchase that is still to be granted brings its own first day.
  co_await Until([] { return IAPController::Get().ArePurchasesRestored(); });
  _inited = true;
  if (IsSubscriptionActive()) {
    auto& record = Record();
    if (record.lastRewardTime == 0) record.lastRewardTime = LocalNow();
    // The save may be older than the purchase: what lies before that wasn't paid.
    if (auto paid = FromStore())
      record.lastRewardTime = std::max(record.lastRewardTime, ToLocal(paid->purchaseTime) - kDay);
    if (record.firstSubscribeTime == 0) record.firstSubscribeTime = LocalNow();
    Save();
    FollowRenewal();
  }
  ticks = Ticker::OnTick().Subscribe([this] { Tick(); });
  Tick();
  co_await Until(ShopController::CanGrant);
  co_await NextFrame();  // the level opens the HUD's buttons
  auto& buttons = LockedButtonController::Get();
  if (!IsSubscriptionActive() && Record().HasReward() &&
      buttons.IsButtonsUnlockedOrUnlocking(TutorialUnlockButtonType::Prem)) {
    co_await SubscriptionWindow::ShowAsync(WindowPriority::Second);
  }
}

// The store of another device may not know what was paid on this player's first one.
bool SubscriptionController::IsSubscriptionActive() {
  auto subscription = FromStore();
  bool isKnown = subscription && subscription->isSubscribed;
  return _inited && (isKnown || LocalNow() < Record().expireTime);
}
bool SubscriptionController::IsSubscriptionExpired() const {
  auto subscription = FromStore();
  return !_inited || !subscription || subscription->isExpired;
}
int SubscriptionController::GetSubscriptionExpireTime() const {
  auto subscription = FromStore();
  return subscription ? ToLocal(subscription->expireTime) : 0;
}

// Nobody grants a subscription that is paid on the web.
bool SubscriptionController::IsOnSale() {
  return !IsSubscriptionActive() && IsSubscriptionExpired() && !IAPXsollaController::NeedUsexsolla();
}

void SubscriptionController::Tick() {
  if (!Utility::IsSetTimeDiffServer()) return;
  auto& record = Record();
  if (record.expireTime == 0) return;  // not paid, or just now: the purchase is about to bring its first day
  bool isActive = IsSubscriptionActive();
  if (isActive) FollowRenewal();
  int paidUntil = isActive ? LocalNow() : std::exchange(record.expireTime, 0);
  int days = paidUntil / kDay - record.lastRewardTime / kDay;
  if (isActive && days <= 0) return;
  for (int day = 0; day < days; ++day) AddDailyBonus();
  // Another device's store may know of a renewal, and pay the days since.
  record.lastRewardTime = std::max(record.lastRewardTime, paidUntil);
  Save();
  OnPresentsChanged.Raise();
}

// The store tells of a renewal only when it is asked anew.
void SubscriptionController::FollowRenewal() {
  auto& record = Record();
  int expireTime = GetSubscriptionExpireTime();
  if (expireTime > record.expireTime) {
    record.expireTime = expireTime;
    Save();
    StatHelper::SendSubscriptionAutoRenewalStat();
  } else if (LocalNow() >= record.expireTime && Time::RealNow() >= nextQuestionToStore) {
    nextQuestionToStore = Time::RealNow() + kSecondsBetweenQuestions;
    IAPController::Get().Init();
  }
}

void SubscriptionController::AddDailyBonus() {
  for (auto& element : GetDailyKit().elements) Record().AddReward(element);
}

void SubscriptionController::GiveFirstDay() {
  auto& record = Record();
  if (CanHaveFirstTimeKit()) {
    record.firstSubscribeTime = LocalNow();
    ShopController::RewardShopKit(GetFirstTimeKit(), 0, "shop");
  }
  AddDailyBonus();
  record.lastRewardTime = LocalNow();
  record.expireTime = GetSubscriptionExpireTime();
  Save();
  OnPresentsChanged.Raise();
}
