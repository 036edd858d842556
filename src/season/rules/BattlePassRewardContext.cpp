#include "season/rules/BattlePassRewardContext.h"

#include "game/player/StatHelper.h"
#include "game/rewards/RewardController.h"
#include "storage/DBHelper.h"

static constexpr const char* kPlacement = "fromBattlePass";

static const char* NameOf(BattlePassTrack track) {
  return track == BattlePassTrack::Free ? "free" : track == BattlePassTrack::Normal ? "normal" : "elite";
}

void BattlePassRewardContext::CalculateRewardType() {
  using enum EBattlePassRewardType;
  auto record = season.Record();
  auto pass = season.Config();
  bool isChanged = false;
  for (auto track : kBattlePassTracks) {
    auto& type = record->RewardTypeOf(track);
    if (type != None) continue;
    auto last = pass->GetReward(track, pass->LastLevel(), Standard);
    bool getsIt = season.IsCurrentLevelMax() || !last || RewardController::CanReward(*last);
    type = getsIt ? Standard : Alternative;
    isChanged = true;
  }
  if (isChanged) season.Save();
}

bool BattlePassRewardContext::Reward(BattlePassTrack track, int level) {
  auto record = season.Record();
  if (!season.IsActive() || !record->CanClaim(track, level)) return false;
  DBHelper::AllOrNothing([&] {
    RewardController::Reward(season.GetReward(track, level), kPlacement);
    record->ClaimedLevels(track).push_back(level);  // last: what can't be given isn't taken
    season.Save();
  });
  StatHelper::SendBpAction(record->battlePassScheduleId, record->battlePassId, "reward_claim", "number",
                           level, "type", NameOf(track));
  season.OnRewardClaimed.Raise(track, level);
  return true;
}

std::vector<RewardRef> BattlePassRewardContext::GetNotClaimedRewards() const {
  auto record = season.Record();
  Rewards rewards;
  for (auto track : kBattlePassTracks) {
    for (int level = 1; level <= record->currentLevel; ++level) {
      if (record->CanClaim(track, level)) rewards.Add(season.GetReward(track, level));
    }
  }
  rewards.Stack();
  return rewards.ToList();
}

std::vector<RewardRef> BattlePassRewardContext::RewardNotClaimed() {
  auto rewards = GetNotClaimedRewards();
  RewardController::Reward(rewards, kPlacement);
  return rewards;
}
