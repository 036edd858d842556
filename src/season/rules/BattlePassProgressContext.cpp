#include "season/rules/BattlePassProgressContext.h"

#include "game/money/PlayerHelper.h"
#include "game/player/StatHelper.h"
#include "storage/DBHelper.h"

int BattlePassProgressContext::PointsLeftToday() const {
  if (!season.IsActive() || season.IsCurrentLevelMax()) return 0;
  return std::max(season.Config()->dailyBpLimit - season.Record()->currentPointsDaily, 0);
}

void BattlePassProgressContext::AddPoints(int count, const std::string& statPlacement) {
  int added = std::min(count, PointsLeftToday());
  if (added <= 0) return;
  season.Record()->currentPointsDaily += added;
  AddPointsNotLimited(added, statPlacement);
}

void BattlePassProgressContext::AddByAd() {
  if (!season.IsActive()) return;
  auto record = season.Record();
  ++record->currentAdDaily;
  record->lastAdWatchingTime = globalAppState.Time();
  AddPointsNotLimited(season.Config()->bpCountAd, "BPWindowAdPurchase");
}

int BattlePassProgressContext::CountAdsLeft() const {
  return std::max(season.Config()->bpLimitAd - season.Record()->currentAdDaily, 0);
}
int BattlePassProgressContext::SecondsUntilNextAd() const {
  int next = season.Record()->lastAdWatchingTime + PlayerHelper::FreeAdCooldownTime;
  return std::max(next - globalAppState.Time(), 0);
}

bool BattlePassProgressContext::TryAddByHard() {
  if (!season.IsActive() || season.IsCurrentLevelMax()) return false;
  bool isPaid = false;
  DBHelper::AllOrNothing([&] {
    int price = season.Config()->bpPrice;
    isPaid = PlayerHelper::Get().TryBuy(CurrencyType::Hard, price);
    if (!isPaid) return;
    StatHelper::SendBuyForHardStat("BPWindowPurchase", 0, price);
    AddPointsNotLimited(season.Config()->bpBuy, "BPWindowHardPurchase");
  });
  return isPaid;
}

void BattlePassProgressContext::AddPointsNotLimited(int count, const std::string& statPlacement) {
  auto record = season.Record();
  if (!season.IsCurrentLevelMax()) {
    record->currentPoints += count;
    StatHelper::SendBpPointGet(record->battlePassScheduleId, record->battlePassId, statPlacement, count);
    CheckUpgradeLevel();
  }
  season.Save();
  season.OnVisibleCurrentPointChanged.Raise();
}

// What is left over counts for the next level; at the last one it stays.
void BattlePassProgressContext::CheckUpgradeLevel() {
  auto record = season.Record();
  auto needed = [&] { return season.Config()->Level(record->currentLevel).expCountToNextLevel; };
  while (!season.IsCurrentLevelMax() && record->currentPoints >= needed()) {
    record->currentPoints -= needed();
    ++record->currentLevel;
    StatHelper::SendBpAction(record->battlePassScheduleId, record->battlePassId, "level_up", "number",
                             record->currentLevel);
  }
}
