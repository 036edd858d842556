#include "services/local/LocalAdvertising.h"

#include <array>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/device/AwayFromGame.h"
#include "engine/tasks/Loop.h"
#include "services/local/OutsideWorld.h"

namespace {

constexpr double kLoadSeconds = 1.5;
constexpr double kWholeSeconds = 5, kLeftAfterSeconds = 2;

struct Bid {
  const char* network;
  double revenue;
};
constexpr std::array kBids{Bid{"Harbour", 0.021}, Bid{"Lantern", 0.013}, Bid{"Seven Bridges", 0.0345}};

}  // namespace

Task<Outcome<>> LocalAdvertising::Start() {
  auto reached = co_await OutsideWorld::Get().Reach();
  isStarted |= reached.has_value();
  co_return reached;
}

void LocalAdvertising::SetUserId(std::string id) { Log::Info("Advertising knows the player as {}", id); }

void LocalAdvertising::Load(AdFormat format, std::string unit) {
  if (!isStarted) return Log::Warning("Advertising is asked for {} before its start", unit);
  if (IsReady(unit) || !loading.insert(unit).second) return;
  routines.Start(Fetch(format, std::move(unit)));
}

Routine<> LocalAdvertising::Fetch(AdFormat format, std::string unit) {
  co_await RealSeconds(kLoadSeconds);
  auto reached = co_await OutsideWorld::Get().Reach();
  loading.erase(unit);
  if (!reached) {
    Log::Warning("No advertisement for {}: {}", unit, reached.error());
    co_return;
  }
  auto& bid = kBids[size_t(fetched++) % kBids.size()];
  ready[unit] = {
      .unit = unit, .format = format, .network = bid.network, .revenue = bid.revenue, .testName = "usual"};
}

Task<Outcome<Advertisement>> LocalAdvertising::Show(std::string unit, std::string placement) {
  if (isPlaying || !IsReady(unit)) co_return std::unexpected("there is no advertisement of " + unit);
  auto advertisement = std::move(ready.extract(unit).mapped());
  advertisement.placement = std::move(placement);
  const bool isWatched = OutsideWorld::Get().watchesToEnd;
  advertisement.isRewarded = isWatched && advertisement.format == AdFormat::Rewarded;
  isPlaying = true;
  co_await AwayFromGame(isWatched ? kWholeSeconds : kLeftAfterSeconds,
                        "Advertisement by " + advertisement.network);
  isPlaying = false;
  co_return advertisement;
}
