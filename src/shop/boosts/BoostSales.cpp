#include "shop/boosts/BoostSales.h"

#include "game/boosts/BoostUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "shop/boosts/SkipTimeSplash.h"

namespace BoostSales {

namespace {

struct Offer {
  int price, seconds;
  const char* placement;
  int (BoostUserStorage::*freeCount)();
  void (BoostUserStorage::*addFree)(int);
};

const Offer& Of(Kind kind) {
  using B = BoostUserStorage;
  static constexpr Offer kOffers[] = {
      {50, B::X2Seconds, "x2RevenueBoost", &B::GetX2AccumulatedCount, &B::AddX2AccumulatedCount},
      {100, B::X5Seconds, "x5RevenueBoost", &B::GetX5AccumulatedCount, &B::AddX5AccumulatedCount},
      {30, B::SkipTimeSeconds, "skipTimeBoost", &B::GetSkipTimeAccumulatedCount,
       &B::AddSkipTimeAccumulatedCount},
  };
  return kOffers[kind];
}

}  // namespace

int PriceOf(Kind kind) { return Of(kind).price; }
int FreeCountOf(Kind kind) { return (BoostUserStorage::Get().*Of(kind).freeCount)(); }
double MoneyOfSkippedTime() { return LevelHelper::Get().GetMoneyForTime(Of(SkipTime).seconds); }

// Progress events know no boosts.
bool IsOfUse(Kind kind) {
  if (kind == SkipTime) return MoneyOfSkippedTime() > 0;
  return !EventScheduleController::Get().IsProgressEvent();
}

bool Buy(Kind kind, bool isPresent) {
  if (!IsOfUse(kind)) return false;
  auto& offer = Of(kind);
  auto& boosts = BoostUserStorage::Get();
  bool isBought = false;
  double money = kind == SkipTime ? MoneyOfSkippedTime() : 0;
  DBHelper::AllOrNothing([&] {
    if (!isPresent && FreeCountOf(kind) > 0) {
      (boosts.*offer.addFree)(-1);
    } else if (!isPresent && !PlayerHelper::Get().TryBuy(CurrencyType::Hard, offer.price)) {
      return;
    }
    isBought = true;
    if (kind == X2) boosts.AddX2RevenueTime(offer.seconds);
    if (kind == X5) boosts.AddX5RevenueTime(offer.seconds);
    if (kind == SkipTime) LevelHelper::Get().AddMoney(money);
  });
  if (!isBought) return false;
  StatHelper::SendBuyForHardStat(offer.placement, 0, offer.price);
  if (kind == SkipTime) SkipTimeSplash::Show(offer.seconds, money);
  return true;
}

}  // namespace BoostSales
