#include "shop/boosts/AdBoostWidget.h"

#include <fmt/format.h>

#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/texts/Localization.h"

COMPONENT(AdBoostWidget)

static constexpr int kWithoutEnd = -1;

bool AdBoostWidget::IsAdBoostActive() {
  int end = BoostUserStorage::Get().GetAdBonusTime();
  return end == kWithoutEnd || end > Utility::GetUnixTime();
}
double AdBoostWidget::ADRevenue() {
  double relic = RelicHelper::GetValue(RelicType::AdsRevenueUpgrade);
  return relic > 1 ? relic + _adRevenue - 1 : _adRevenue;
}
int AdBoostWidget::ADTime() const {
  double relic = RelicHelper::GetValue(RelicType::ADSBoostTimeUpgrade);
  return int(relic > 1 ? relic * _adTime : _adTime);
}

void AdBoostWidget::AdBonus() {
  auto& boosts = BoostUserStorage::Get();
  int seconds = Get() ? Get()->ADTime() : 0;
  DBHelper::AllOrNothing([&] {
    boosts.SetAdBonusTime(std::max(Utility::GetUnixTime(), boosts.GetAdBonusTime()) + seconds);
    AdCooldownUserStorage::Get().SetTime(AdType::AdBoost, 1);  // the first one was free
  });
  if (Get()) Get()->UpdateView();
}

Routine<> AdBoostWidget::Refresh() {
  co_await Until([] { return PlayerUserStorage::Get().IsInited() && BoostUserStorage::Get().IsInited(); });
  adButton->Init(this, [] { AdBonus(); });
  while (true) {
    UpdateView();
    co_await Seconds(0.25);
  }
}

void AdBoostWidget::UpdateView() {
  auto& boosts = BoostUserStorage::Get();
  bool isForGood = PlayerUserStorage::Get().IsAdSkipped();
  if (isForGood && boosts.GetAdBonusTime() != kWithoutEnd) boosts.SetAdBonusTime(kWithoutEnd);
  freeState->SetActive(isForGood);
  adState->SetActive(!isForGood);
  auto revenue = fmt::format("x{}", ADRevenue());
  revenueText->SetText(revenue);
  revenueTextFree->SetText(revenue);
  int left = boosts.GetAdBonusTime() - Utility::GetUnixTime();
  timeText->SetText((left > 0 ? "+" : "") + Utility::GetLocalizeTime(ADTime()));
  timerGO->SetActive(!isForGood && left > 0);
  timerText->SetText(Utility::GetLocalizeTime(left));
}
