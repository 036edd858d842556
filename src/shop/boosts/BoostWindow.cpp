#include "shop/boosts/BoostWindow.h"

#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "hud/buttons/LockedButtonController.h"

COMPONENT(BoostWindow)

namespace {

constexpr int speedUpCooldown = 900, speedUpSmallTime = 300, speedUpBigTime = 600,
              speedUpUseCountToBigTime = 5;

AdType SpeedUpPause() {
  return EventScheduleController::Get().IsStoryMod() ? AdType::BoostWindowStoryMod : AdType::BoostWindow;
}

}  // namespace

Task<> BoostWindow::ShowAsync(WindowPriority priority) {
  if (!ABoostWindow::Get()) co_await Open(priority);
}

void BoostWindow::PreInit() {
  GameWindow::PreInit();
  StartRoutine(Refresh());
}

Routine<> BoostWindow::Refresh() {
  while (true) {
    UpdateView();
    co_await Seconds(0.5);
  }
}

void BoostWindow::SetFreeSkipTime() {
  ABoostWindow::SetFreeSkipTime();
  UpdateView();
}

void BoostWindow::UpdateView() {
  using namespace BoostSales;
  auto& boosts = BoostUserStorage::Get();
  auto show = [](auto& object, auto& timer, int left) {
    object->SetActive(left > 0);
    timer->SetText(Utility::GetLocalizeTime(left));
  };
  show(x2TimerObject, x2RevenueTimer, boosts.GetX2RevenueTime());
  show(x5TimerObject, x5RevenueTimer, boosts.GetX5RevenueTime());
  skipTimeText->SetText(SkipTimeText());

  auto offer = [](auto& button, Kind kind, double price, const SpriteRef& picture) {
    button->Init(CurrencyType::Hard, price, FreeCountOf(kind), picture);
    IsOfUse(kind) ? button->SetActiveState() : button->SetInactiveState(false);
  };
  offer(x2RevenueButton, X2, PriceOf(X2), x2Image);
  offer(x5RevenueButton, X5, PriceOf(X5), x5Image);
  offer(skipTimeButton, SkipTime, IsFreeSkip ? 0 : PriceOf(SkipTime), skipTimeImage);
  if (!LockedButtonController::Get().IsButtonsUnlocked(TutorialUnlockButtonType::ShopButton)) {
    for (auto* button : {&*x2RevenueButton, &*x5RevenueButton, &*skipTimeButton})
      button->SetInactiveState(false);
  }
  UpdateSpeedUp();
}

void BoostWindow::UpdateSpeedUp() {
  auto& boosts = BoostUserStorage::Get();
  int useCount = boosts.GetSpeedUpUseCount();
  bool isBig = useCount == speedUpUseCountToBigTime;
  bool isReady =
      Utility::GetUnixTime() >= AdCooldownUserStorage::Get().GetTime(SpeedUpPause()) + speedUpCooldown;
  for (auto& pin : boostPins) pin->SetActive(isReady);
  for (size_t i = 0; i < speedUpCounter.size(); ++i)
    speedUpCounter[i]->SetActive(!(isReady && isBig) && int(i) >= useCount);
  bool isFree = isReady && isBig;
  if (!adButton->IsInitialized() || adButton->IsFree() != isFree)
    adButton->Init(this, [this] { OnSpeedUpClicked(); }, isFree);
  int left = boosts.GetSpeedUpTime();
  speedUpTimer->SetText(Utility::GetMinSecTime(left > 0 ? left : isBig ? speedUpBigTime : speedUpSmallTime));
}

void BoostWindow::OnSpeedUpClicked() {
  auto& boosts = BoostUserStorage::Get();
  bool isBig = boosts.GetSpeedUpUseCount() == speedUpUseCountToBigTime;
  DBHelper::AllOrNothing([&] {
    AdCooldownUserStorage::Get().AddTime(SpeedUpPause(), speedUpCooldown);
    isBig ? boosts.ResetSpeedUseCount() : boosts.AddSpeedUseCount();
    boosts.SetSpeedUpTime(isBig ? speedUpBigTime : speedUpSmallTime);
  });
  if (IsAlive()) UpdateView();
}

void BoostWindow::OnX2RevenueClicked() {
  if (Buy(BoostSales::X2, *x2RevenueButton)) UpdateView();
}
void BoostWindow::OnX5RevenueClicked() {
  if (Buy(BoostSales::X5, *x5RevenueButton)) UpdateView();
}
void BoostWindow::OnSkipTimeClicked() {
  if (Buy(BoostSales::SkipTime, *skipTimeButton)) UpdateView();
}
