#include "shop/boosts/Banner.h"

#include <cmath>

#include <fmt/format.h>

#include "advertising/AdManager.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/CentreOf.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/boosts/AdCooldownUserStorage.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/level/LevelHelper.h"
#include "game/money/CurrencyFlights.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/relics/RelicHelper.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"
#include "sound/SoundsManager.h"

COMPONENT(Banner)

namespace {

constexpr int kNeverTaken = 0, kNextIsFree = 1;  // in place of the end of the pause

int PauseEnd() { return AdCooldownUserStorage::Get().GetTime(AdType::Banner); }
bool IsAdSkipped() { return PlayerUserStorage::Get().IsAdSkipped(); }

}  // namespace

void Banner::OnCreate() {
  LevelController::Get().OnLevelChanged.Subscribe(this, [this] { Hide(); });
  SecondaryEventsScheduleController::Get().SubscribeToBoth(this, [this] { InitBonus(); });
}

double Banner::GetAmount() const {
  auto& settings = SettingsStorage::Get();
  if (type == BannerType::Hard) return settings.GetAdBannerHardCount();
  double money =
      LevelHelper::Get().GetMoneyForTime(settings.GetAdBannerSoftTime(), EBenchRevenueConditionType::Auto);
  return std::floor(money * std::max(1., RelicHelper::GetValue(RelicType::BannerRevenueUpgrade)));
}

void Banner::Show(bool isForceSkip, bool isUnLimitTime) {
  isPresent = isForceSkip;
  bool isFree = PauseEnd() == kNeverTaken;
  bool needsNoAd = isForceSkip || IsAdSkipped();
  isFreeGO->SetActive(isFree);
  noAdGO->SetActive(!isFree && needsNoAd);
  adGO->SetActive(!isFree && !needsNoAd);
  _timerGO->SetActive(!isForceSkip);
  _count = GetAmount();
  count->SetText("+" + (type == BannerType::Hard ? fmt::format("{}", _count)
                                                 : Currency(CurrencyType::Soft, _count).ToString()));
  InitBonus();
  isShowing = true;
  Owner().SetActive(true);
  animator->SetTrigger("Open");
  if (isUnLimitTime) return;
  StartRoutine(HideInTime());
  SoundsManager::Get().PlayOneShotUI(AudioClips::CURRANCY_BANNER_APPEAR);
}

void Banner::InitBonus() {
  auto* data = SecondaryEventController::FindFillingEvent();
  secondaryEventTokenGo->SetActive(data);
  if (!data) return;
  secondaryEventTokenIcon->SetSprite(data->secondaryEventTokenIcon);
  secondaryEventTokenCount->SetText(Utility::Translate(1303, {std::to_string(data->adTokenCount)}));
}

Routine<> Banner::HideInTime() {
  double all = SettingsStorage::Get().GetAdBannerShowTime();
  for (double left = all; left > 0;) {
    _timerFill->fill = float(left / all);
    co_await NextFrame();
    if (isWatching) continue;
    left -= Time::Delta();
    if (!IsAdSkipped() && !AdManager::Get().adIsAvailable()) break;
  }
  Hide();
}

void Banner::Click() {
  if (isShowing && !isWatching) Earn().Forget();
}

// A failed advertisement leaves the gift there.
Task<> Banner::Earn() {
  isWatching = true;
  int pause = PauseEnd();
  if (isPresent || pause == kNeverTaken || pause == kNextIsFree) {
    Reward();
  } else {
    co_await AdManager::Get().Watch(Placement(), [this] { Reward(); });
  }
  isWatching = false;
}

void Banner::Reward() {
  auto currency = type == BannerType::Hard ? CurrencyType::Hard : CurrencyType::Soft;
  int tokens = 0;
  DBHelper::AllOrNothing([&] {
    AdCooldownUserStorage::Get().SetTime(
        AdType::Banner, Utility::GetUnixTime() + int(SettingsStorage::Get().GetAdBannerCooldown()));
    if (type == BannerType::Hard) {
      PlayerHelper::Get().AddMoney(CurrencyType::Hard, _count, "banner");
    } else {
      LevelHelper::Get().AddMoney(_count);
      ProgressEventStageController::AddProgress(_count);
    }
    tokens = SecondaryEventController::AddTokens(&SecondaryEventData::adTokenCount);
  });
  if (type == BannerType::Hard) StatHelper::SendGetHardStat("banner", _count);
  if (!IsAlive()) return;
  auto place = CentreOf(ElementOf(*count));
  CurrencyFlights::Get().CreateCurrencyTakeAnimation(currency, _count, place);
  SecondaryEventWindows::Get().LetTokensFly(tokens, place);
  Hide();
}

void Banner::Hide() {
  if (!std::exchange(isShowing, false)) return;
  StopRoutines();
  animator->SetTrigger("Hide");
  SoundsManager::Get().PlayOneShotUI(AudioClips::CURRANCY_BANNER_DISAPPEAR);
}
