#include "advertising/AdManager.h"

#include "engine/base/Log.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "services/PrivacyConsent.h"

namespace {

constexpr const char* kPreferredUnit = "e1f6a83c5b9027d4";
constexpr const char* kOtherUnit = "30b8d5e79f1c6a42";
constexpr double kLoadPause = 6, kInterstitialPause = 61;  // seconds

bool HasTickets() { return PlayerHelper::Get().TicketsProperty().Get().count > 0; }

void ReportRevenue(const Advertisement& watched) {
  StatHelper::SendAdImpression("ironSource", watched.network, watched.unit,
                               std::string(NameOf(watched.format)), "USD", watched.revenue, watched.testName);
  PlayerUserStorage::Get().AddAdRevenue(watched.revenue);
}

}  // namespace

Task<> AdManager::Start() {
  auto& consent = PrivacyConsent::Get();
  auto asked = co_await consent.Update();
  if (asked) asked = co_await consent.ShowFormIfRequired();
  if (!asked) co_return Log::Error("Nobody could be asked about advertising: {}", asked.error());
  co_await FollowConsent();
}

Task<> AdManager::FollowConsent() {
  auto& consent = PrivacyConsent::Get();
  bool isReady = consent.AllowsAdvertising() && (isStarted || co_await Advertising::Get().Start());
  isStarted = isReady && consent.AllowsAdvertising();  // he may have changed his answer again meanwhile
  if (!isStarted) co_return;
  TryLoadInterstitial();
  adIsAvailable();  // or asks for one
}

bool AdManager::adIsAvailable() {
  return PlayerUserStorage::Get().IsAdSkipped() || HasTickets() ||
         IsReadyOrLoads(AdFormat::Rewarded, kPreferredUnit) || IsReadyOrLoads(AdFormat::Rewarded, kOtherUnit);
}

// However many ask.
bool AdManager::IsReadyOrLoads(AdFormat format, const std::string& unit) {
  if (!isStarted) return false;
  if (Advertising::Get().IsReady(unit)) return true;
  const auto last = lastLoadTimes.find(unit);
  if (last != lastLoadTimes.end() && Time::RealNow() - last->second < kLoadPause) return false;
  lastLoadTimes[unit] = Time::RealNow();
  Advertising::Get().Load(format, unit);
  return false;
}

Task<bool> AdManager::Watch(std::string placement, std::function<void()> giveReward) {
  if (PlayerUserStorage::Get().IsAdSkipped()) {
    giveReward();
    co_return true;
  }
  if (HasTickets()) {
    DBHelper::AllOrNothing([&] {
      PlayerHelper::Get().SpendTicket(placement);
      giveReward();
    });
    co_return true;
  }
  auto& advertising = Advertising::Get();
  const auto shown = co_await advertising.Show(
      advertising.IsReady(kPreferredUnit) ? kPreferredUnit : kOtherUnit, std::move(placement));
  if (!shown || !shown->isRewarded) co_return false;
  StatHelper::AddWatchedAd();
  StatHelper::SendAdShowStat(true, false, shown->placement, false);
  ReportRevenue(*shown);
  co_await Until(Utility::IsSetTimeDiffServer);  // rewards begin pauses, which count by the server's time
  lastWatchTime = Time::RealNow();
  giveReward();
  co_return true;
}

bool AdManager::IsInterstitialAvailable() const {
  const bool isTooSoon = lastWatchTime && Time::RealNow() - *lastWatchTime < kInterstitialPause;
  return !isTooSoon && isStarted && !PlayerUserStorage::Get().IsAdSkipped() &&
         Advertising::Get().IsReady(kInterstitialUnit);
}

void AdManager::TryLoadInterstitial() { IsReadyOrLoads(AdFormat::Interstitial, kInterstitialUnit); }

Task<> AdManager::ShowInterstitial() {
  const auto shown = co_await Advertising::Get().Show(kInterstitialUnit, "");
  if (!shown) co_return;
  TryLoadInterstitial();
  ReportRevenue(*shown);
  StatHelper::SendAdInterstitialWatched();
}
