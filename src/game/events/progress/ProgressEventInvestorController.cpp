#include "game/events/progress/ProgressEventInvestorController.h"

#include "game/base/ServerTime.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/StatHelper.h"
#include "storage/DBHelper.h"

namespace ProgressEventInvestorController {

static const ProgressEventInvestorLevelConfig& PresentLevel() {
  return GetConfig().GetLevel(GetRecord().Level());
}

static void CountReward() {
  auto& investor = GetRecord();
  int now = Utility::GetUnixTime();
  investor.SetRewardAvailableTime(now + PresentLevel().cooldownS);
  if (GetConfig().IsMaxLevel(investor.Level())) return;
  if (investor.CurrentProgress() + 1 < PresentLevel().rewardForUpgradeCount)
    return investor.SetCurrentProgress(investor.CurrentProgress() + 1);
  investor.SetCurrentProgress(0);
  investor.SetLevel(investor.Level() + 1);
  investor.SetRewardAvailableTime(now + GetConfig().changeLevelCooldownS);
}

static int GiveReward() {
  int tokens = PresentLevel().tokenCount;
  PlayerHelper::Get().AddMoney(CurrencyType::EventToken, tokens, "investor");
  CountReward();
  return tokens;
}

const ProgressEventInvestorData& GetConfig() {
  return ProgressEventInvestorStorage::Get().GetById(ProgressEventStorage::Get().GetPlayed().investorId);
}
ProgressEventInvestorUserData& GetRecord() { return ProgressEventInvestorUserStorage::Get().GetById(1); }

void Arrive() {
  if (GetRecord().Level() <= 0) GetRecord().SetLevel(1);
}

bool IsRewardAvailable() {
  return GetRecord().Level() > 0 && GetRecord().RewardAvailableTime() < Utility::GetUnixTime();
}

int TryGetRewardByHard() {
  if (!IsRewardAvailable()) return 0;
  int price = PresentLevel().hardPrice, tokens = 0;
  DBHelper::AllOrNothing([&] {
    if (PlayerHelper::Get().TryBuy(CurrencyType::Hard, price)) tokens = GiveReward();
  });
  if (tokens > 0) StatHelper::SendBuyForHardStat("ProgressEventInvestor", 0, price);
  return tokens;
}

int TryGetRewardByAd() {
  int tokens = 0;
  if (IsRewardAvailable()) DBHelper::AllOrNothing([&] { tokens = GiveReward(); });
  return tokens;
}

}  // namespace ProgressEventInvestorController
