#include "shop/subscription/SubscriptionWindow.h"

#include <fmt/chrono.h>

#include "app/Ticker.h"
#include "engine/base/Log.h"
#include "engine/tasks/Loop.h"
#include "game/texts/Localization.h"
#include "shop/ShopController.h"
#include "shop/SubscriptionController.h"
#include "ui/loader/LoaderWindow.h"

COMPONENT(SubscriptionWindow)

static SubscriptionController& Controller() { return SubscriptionController::Get(); }

static const ShopSlotData& Slot() {
  return *ShopSlotDataStorage::Get().GetObjectByStoreId(
      SubscriptionController::AD_SKIP_PACK_SUBSCRIPTION_STORE_ID);
}

Task<> SubscriptionWindow::ShowAsync(WindowPriority priority) {
  Ref<SubscriptionWindow> other = Get();
  bool isWaiting = other && other->windowState() == WindowState::Hided;
  bool isLoading = WindowController::Get().WindowIsLoading<SubscriptionWindow>();
  if (priority != WindowPriority::FromClick || !isWaiting || isLoading) {
    co_await Open(priority);
  } else {
    co_await OpenAnother(priority, [&](auto& window) { window.waiting = other; });
  }
}

void SubscriptionWindow::PreInit() {
  GameWindow::PreInit();
  Controller().OnPresentsChanged.Subscribe(this, [this] { ReInit(); });
  Ticker::OnTick().Subscribe(this, [this] { Tick(); });
  ReInit();
  Tick();
}

void SubscriptionWindow::ReInit() {
  isActive = Controller().IsSubscriptionActive();
  bool hasLeft = !isActive && Controller().Record().HasReward();
  bool isOnSale = !isActive && !hasLeft;
  _canClose = !hasLeft;
  backButtonGO->SetActive(_canClose);
  claimRemainingGO->SetActive(hasLeft);
  timerGO->SetActive(isActive);
  dailyTextGO->SetActive(isOnSale);
  buyButtonGO->SetActive(isOnSale);
  instaGO->SetActive(isOnSale && Controller().CanHaveFirstTimeKit());
  if (instaGO->IsActive()) InitFirstTimeKit();
  InitDailyKit(isActive, hasLeft);
  if (isOnSale) buyButton->Init(Slot());
}

void SubscriptionWindow::InitFirstTimeKit() {
  size_t next = 0;
  for (auto& element : Controller().GetFirstTimeKit().elements) {
    if (element.isMainElement) {
      instaSlotBig->Init(element);
    } else if (next < instaSlots.size()) {
      instaSlots[next++]->Init(element);
    }
  }
}

void SubscriptionWindow::InitDailyKit(bool canClaim, bool onlyLeft) {
  auto& elements = Controller().GetDailyKit().elements;
  for (size_t i = 0; i < std::min(dailySlots.size(), elements.size()); ++i) {
    bool isLeft = Controller().Record().HasReward(elements[i].rewardType);
    dailySlots[i]->Owner().SetActive(isLeft || !onlyLeft);
    dailySlots[i]->Init(elements[i]);
    dailySlots[i]->SetClaimed(canClaim, !isLeft);
  }
}

void SubscriptionWindow::Tick() {
  if (isActive != Controller().IsSubscriptionActive()) ReInit();  // bought, or over
  constexpr int kNewGiftsIn = 1290, kDay = 24 * 3600;
  int left = kDay - SubscriptionController::LocalNow() % kDay;
  timer->SetText(Utility::Translate(kNewGiftsIn, {Utility::GetLocalizeTime(left)}));
}

void SubscriptionWindow::BuyButtonClick() {
  bool isFirstTime = Controller().CanHaveFirstTimeKit();
  ShopController::Get().BuyShopItem(Slot(), [isFirstTime, window = Ref(this)] {
    if (!window) return;
    window->Tick();
    if (isFirstTime) window->StartRoutine(window->GiveFirstTimeKitAnimation());
  });
}

Routine<> SubscriptionWindow::GiveFirstTimeKitAnimation() {
  co_await Until([] { return !LoaderWindow::Get(); });
  for (auto& slot : instaSlots) slot->GiveRewardAnimation();
  instaSlotBig->GiveRewardAnimation();
}

void SubscriptionWindow::ClaimRemainingRewards() {
  DBHelper::AllOrNothing([] {
    auto& record = Controller().Record();
    record.ClaimRemainingRewards();
    SubscriptionUserStorage::Get().UpdateItem(record);
  });
  for (auto& slot : dailySlots) {
    if (slot->Owner().IsActive()) slot->GiveRewardAnimation();
  }
  _canClose = true;
  Hide();
}

void SubscriptionWindow::ShowExpirationDate() {
  auto date = [](int time) { return fmt::format("{:%F %T}", fmt::gmtime(time_t(time))); };
  Log::Error("Expire Time {}", date(Controller().GetSubscriptionExpireTime()));
  Log::Error("Expire Time in userData {}", date(Controller().Record().expireTime));
}

void SubscriptionWindow::Hide() {
  if (_canClose) GameWindow::Hide();
}

void SubscriptionWindow::OnHide() {
  if (waiting && !Controller().Record().HasReward()) waiting->Owner().Destroy();
  GameWindow::OnHide();
}
