#include "shop/AFKWindow.h"

#include "engine/ui/CentreOf.h"
#include "game/base/SettingsStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/texts/Localization.h"
#include "hud/buttons/LockedButtonController.h"
#include "shop/AfkController.h"

COMPONENT(AFKWindow)

void AFKWindow::Show(int offlineTime, int maxAfkTime, double revenue, WindowPriority priority) {
  OpenAtOnce(priority, [=](auto& window) {
    window._offlineTime = offlineTime;
    window._maxAfkTime = maxAfkTime;
    window._revenue = revenue;
  });
}

static void Report(const char* from, double amount) {
  StatHelper::SendGetSoftStat(from, Currency(CurrencyType::Soft, amount));
}
// The doubled and the tripled part are reported only with that switch.
static void ReportMore(const char* from, double amount) {
  if (FeaturesDisablingStorage::Get().IsTipsWithBaseCookTimeEnabled()) Report(from, amount);
}

static bool IsFullLayout() {
  if (LevelIsInEventState::IsInEvent()) {
    return !EventScheduleController::Get().IsProgressEvent();
  }
  return LockedButtonController::Get().IsButtonsUnlocked(TutorialUnlockButtonType::ShopButton);
}

void AFKWindow::PreInit() {
  GameWindow::PreInit();
  DBHelper::AllOrNothing([this] {
    AfkController::SaveLastOnlineTime();
    ReserveSoft(_revenue);
  });
  Report("afk", _revenue);

  count->SetText(Currency(CurrencyType::Soft, _revenue).ToString());
  time->SetText(Utility::GetLocalizeTime(_offlineTime) + "<color=#A0ADB3>/" +
                Utility::GetLocalizeTime(_maxAfkTime) + "</color>");
  progress->fill = float(_offlineTime) / float(_maxAfkTime);
  _x3PriceText->SetText(std::to_string(SettingsStorage::Get().GetX3AfkPrice()));
  for (auto& button : {adButton, adButtonDefault}) button->Init(this, [this] { OnAdsClick(); });
  _x2x3GO->SetActive(IsFullLayout());
  adButtonDefault->Owner().SetActive(!IsFullLayout());
}

void AFKWindow::ReserveSoft(double amount) {
  LevelHelper::Get().AddMoney(amount);
  withheld.Add(CurrencyType::Soft, amount);
}

void AFKWindow::OnX3ButtonClick() {
  int price = SettingsStorage::Get().GetX3AfkPrice();
  bool isPaid = false;
  DBHelper::AllOrNothing([&] {
    isPaid = PlayerHelper::Get().TryBuy(CurrencyType::Hard, price);
    if (isPaid) ReserveSoft(2 * _revenue);
  });
  if (!isPaid) return;
  ReportMore("afk_hard", 2 * _revenue);
  Hide();
  StatHelper::SendBuyForHardStat("x3AFKWindow", 0, price);
}

void AFKWindow::OnAdsClick() {
  ReportMore("afk_ad", _revenue);
  if (IsHiding()) return LevelHelper::Get().AddMoney(_revenue);  // the advertisement ended too late
  ReserveSoft(_revenue);
  if (PlayerUserStorage::Get().IsAdSkipped()) return Hide();
  count->SetText(Currency(CurrencyType::Soft, 2 * _revenue).ToString());
  _x2x3GO->SetActive(false);
  adButtonDefault->Owner().SetActive(false);
  exitAfterX2Button->SetActive(true);
}

void AFKWindow::Hide() {
  if (IsHiding()) return;
  withheld.FlyToHud(CentreOf(*_collectCoinAnimationStartPoint));
  GameWindow::Hide();
}
