#include "game/prizes/Rewards.h"

#include <algorithm>

#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/events/progress/ProgressEventManagerStorage.h"
#include "game/prizes/ShopKitStorage.h"

namespace {

template <class T>
int LargerFirst(T left, T right) {
  return left == right ? 0 : left > right ? -1 : 1;
}

int SlotOf(const EquipmentReward& reward) {
  auto* equipment = EquipmentStorage::Get().GetObjectByID(reward.equipmentId);
  return equipment ? equipment->slotIndex : 0;
}

int RankOf(const ChestReward& reward) {
  auto* chest = ChestStorage::Get().GetObjectByID(reward.id, true);
  return chest ? chest->coolLevel : 0;
}

template <class T, class K>
void Join(Rewards::List<T>& list, K T::* key) {
  Rewards::List<T> joined;
  for (auto& reward : list) {
    auto same = std::ranges::find_if(joined, [&](auto& other) { return *other.*key == *reward.*key; });
    if (same == joined.end()) {
      joined.push_back(std::make_shared<T>(*reward.*key, reward->count));
    } else {
      (*same)->count += reward->count;
    }
  }
  list = std::move(joined);
}

template <class T>
void Append(Rewards::List<T>& list, const Rewards::List<T>& more) {
  list.insert(list.end(), more.begin(), more.end());
}

template <class T>
bool AddIfOfKind(Rewards::List<T>& list, const RewardRef& reward) {
  auto record = std::dynamic_pointer_cast<T>(reward);
  if (record) list.push_back(std::move(record));
  return record != nullptr;
}

}  // namespace

int RewardData::Sort(const RewardData& left, const RewardData& right) {
  return LargerFirst(right.sortedPriority, left.sortedPriority);
}

int CurrencyReward::CompareTo(const CurrencyReward* other) const {
  return other ? LargerFirst(type, other->type) : 0;
}
int BoosterReward::CompareTo(const BoosterReward* other) const {
  return other ? LargerFirst(type, other->type) : 0;
}
int SpecialReward::CompareTo(const SpecialReward* other) const {
  return other ? LargerFirst(type, other->type) : 0;
}
int SkinReward::CompareTo(const SkinReward* other) const { return other ? LargerFirst(id, other->id) : 0; }

int ManagerCardReward::CompareTo(const ManagerCardReward* other) const {
  if (!other) return 0;
  auto& managers = ProgressEventManagerStorage::Get();
  int byRarity =
      LargerFirst(managers.GetById(managerId).rareType, managers.GetById(other->managerId).rareType);
  return byRarity ? byRarity : LargerFirst(managerId, other->managerId);
}

int ChestReward::CompareTo(const ChestReward* other) const {
  if (!other) return 0;
  return RankOf(*this) > RankOf(*other) ? -1 : 1;
}

int EquipmentReward::CompareTo(const EquipmentReward* other) const {
  if (!other) return 0;
  if (int byGrade = LargerFirst(grade, other->grade)) return byGrade;
  if (int bySlot = LargerFirst(SlotOf(*other), SlotOf(*this))) return bySlot;
  if (int byLevel = LargerFirst(other->level, level)) return byLevel;
  return LargerFirst(other, this);  // two records are never equal
}

std::vector<RewardRef> Rewards::ToList() const {
  std::vector<RewardRef> list;
  auto append = [&](auto& records) { list.insert(list.end(), records.begin(), records.end()); };
  append(equipmentRewards);
  append(currencyRewards);
  append(managerCardRewards);
  append(boosterRewards);
  append(chestRewards);
  append(skinRewards);
  if (specialReward && specialReward->type != SpecialRewardType::None) list.push_back(specialReward);
  return list;
}

std::vector<RewardRef> Rewards::ToSortedList() const {
  auto list = ToList();
  std::ranges::sort(list, [](auto& left, auto& right) { return RewardData::Sort(*left, *right) < 0; });
  return list;
}

RewardRef Rewards::GetSingleReward() const {
  auto list = ToList();
  return list.empty() ? nullptr : list.front();
}

bool Rewards::IsSingleReward(RewardRef& reward) const {
  auto list = ToList();
  reward = list.size() == 1 ? list.front() : nullptr;
  return reward != nullptr;
}

bool Rewards::IsCurrencyReward(std::shared_ptr<CurrencyReward>& reward) const {
  RewardRef single;
  IsSingleReward(single);
  reward = std::dynamic_pointer_cast<CurrencyReward>(single);
  return reward != nullptr;
}

void Rewards::Add(const RewardRef& reward) {
  if (auto special = std::dynamic_pointer_cast<SpecialReward>(reward)) {
    specialReward = std::move(special);
    return;
  }
  // What is of no kind, such as advertisement tickets, has no place in a set.
  AddIfOfKind(boosterRewards, reward) || AddIfOfKind(chestRewards, reward) ||
      AddIfOfKind(currencyRewards, reward) || AddIfOfKind(equipmentRewards, reward) ||
      AddIfOfKind(managerCardRewards, reward) || AddIfOfKind(skinRewards, reward);
}

void Rewards::Stack() {
  Join(currencyRewards, &CurrencyReward::type);
  Join(chestRewards, &ChestReward::id);
  Join(boosterRewards, &BoosterReward::type);
}

Rewards Rewards::StackList(const std::vector<Rewards>& list) {
  Rewards all;
  for (auto& rewards : list) {
    Append(all.equipmentRewards, rewards.equipmentRewards);
    Append(all.currencyRewards, rewards.currencyRewards);
    Append(all.managerCardRewards, rewards.managerCardRewards);
    Append(all.boosterRewards, rewards.boosterRewards);
    Append(all.chestRewards, rewards.chestRewards);
    Append(all.skinRewards, rewards.skinRewards);
    all.specialReward = rewards.specialReward;
  }
  return all;
}

RewardRef Rewards::ConvertShopKitElementToRewardData(const ShopKitElement& element) {
  using enum KitElementType;
  double count = element.count;
  switch (element.rewardType) {
    case Chest:
      return std::make_shared<ChestReward>(element.rewardId, count);
    case Hard:
      return std::make_shared<CurrencyReward>(CurrencyType::Hard, count);
    case Clothes:
      return std::make_shared<EquipmentReward>(element.rewardId, element.rewardGrade);
    case EventToken:
      return std::make_shared<CurrencyReward>(CurrencyType::EventToken, count);
    case AdTicket:
      return std::make_shared<RewardData>(count);
    case BoostWindowAccumulatedX2Revenue:
      return std::make_shared<BoosterReward>(EBoosterType::X2, count);
    case BoostWindowAccumulatedX5Revenue:
      return std::make_shared<BoosterReward>(EBoosterType::X5, count);
    case BoostWindowAccumulatedSkipTime:
      return std::make_shared<BoosterReward>(EBoosterType::SkipTime, count);
    case ProgressEventCard:
      return std::make_shared<ManagerCardReward>(element.rewardId, count);
    case AdSkip:
    case X2Revenue:
    case SkipTime:
    case AdBoostTime:
    case AdditionalMultiplierBonus:
      return nullptr;
  }
  return nullptr;
}
