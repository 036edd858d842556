#include "game/rewards/RewardController.h"

#include "game/boosts/BoostUserStorage.h"
#include "game/chests/ChestHelper.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/StatHelper.h"
#include "game/skins/StaffSkinsUserStorage.h"

namespace RewardController {

namespace {

void Grant(const CurrencyReward& reward, const std::string& placement) {
  if (reward.type == CurrencyType::Soft) return LevelHelper::Get().AddMoney(reward.count);
  PlayerHelper::Get().AddMoney(reward.type, reward.count, placement);
  if (reward.type == CurrencyType::Hard) StatHelper::SendGetHardStat(placement, reward.count);
}

void Grant(const ManagerCardReward& reward, const std::string& placement) {
  MainProgressEventManagerController::AddCards(reward.managerId, int(reward.count), placement);
}

void Grant(const BoosterReward& reward, const std::string&) {
  auto& boosts = BoostUserStorage::Get();
  switch (int count = int(reward.count); reward.type) {
    case EBoosterType::X2:
      return boosts.AddX2AccumulatedCount(count);
    case EBoosterType::X5:
      return boosts.AddX5AccumulatedCount(count);
    case EBoosterType::SkipTime:
      return boosts.AddSkipTimeAccumulatedCount(count);
  }
}

void Grant(const ChestReward& reward, const std::string&) {
  ChestHelper::AddChest(reward.id, int(reward.count), false);
}

void Grant(const EquipmentReward& reward, const std::string&) {
  EquipmentUserStorage::Get().AddEquipment(reward.equipmentId, reward.grade);
}

void Grant(const SkinReward& reward, const std::string& placement) {
  StaffSkinsUserStorage::Get().GetData().ClaimSkin(reward.id, placement, "0");
}

template <class T>
bool GrantIfOfKind(const RewardRef& reward, const std::string& placement) {
  auto* record = dynamic_cast<const T*>(reward.get());
  if (record) Grant(*record, placement);
  return record;
}

}  // namespace

void Reward(Rewards& rewards, const std::string& placement) {
  rewards.Stack();
  Reward(rewards.ToList(), placement);
}

void Reward(const std::vector<RewardRef>& rewards, const std::string& placement) {
  DBHelper::AllOrNothing([&] {
    for (auto& reward : rewards) Reward(reward, placement);
  });
}

void Reward(const RewardRef& reward, const std::string& placement) {
  GrantIfOfKind<BoosterReward>(reward, placement) || GrantIfOfKind<ChestReward>(reward, placement) ||
      GrantIfOfKind<CurrencyReward>(reward, placement) || GrantIfOfKind<EquipmentReward>(reward, placement) ||
      GrantIfOfKind<ManagerCardReward>(reward, placement) || GrantIfOfKind<SkinReward>(reward, placement);
}

bool CanReward(const RewardData& reward) {
  auto* skin = dynamic_cast<const SkinReward*>(&reward);
  return !skin || !StaffSkinsUserStorage::Get().GetData().IsClaimed(skin->id);
}

}  // namespace RewardController
