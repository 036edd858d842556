#include "game/rewards/ChestOpening.h"

#include "engine/base/Log.h"
#include "game/base/RandomHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/EventScheduleController.h"

namespace ChestHelper {

namespace {

constexpr const char* kPlacement = "chest";

struct Tutorial {
  std::vector<EquipmentReward> clothes;
  bool keepsOwn = false;
};

template <class T>
void Append(std::vector<RewardRef>& rewards, Rewards::List<T> more) {
  std::ranges::sort(more, [](auto& left, auto& right) { return left->CompareTo(right.get()) < 0; });
  rewards.insert(rewards.end(), more.begin(), more.end());
}

// A part of a trial counts as a whole one.
int CountTriggered(double trials, double chance) {
  int triggered = 0;
  for (int i = 0; i < trials; ++i) triggered += RandomHelper::IsChanceTriggered(chance);
  return triggered;
}

Rewards::List<ManagerCardReward> AddManagerCards(const ChestData& chest, int count) {
  Rewards::List<ManagerCardReward> won;
  for (auto& offered : chest.rewards.managerCardRewards) {
    int cards = CountTriggered(offered->count * count, offered->chance);
    if (cards == 0) continue;
    MainProgressEventManagerController::AddCards(offered->managerId, cards, "Chest", chest.id);
    won.push_back(std::make_shared<ManagerCardReward>(offered->managerId, cards));
  }
  return won;
}

// Soft money is meant as seconds of the level's income.
double DrawAmount(const CurrencyReward& offered) {
  int drawn = RandomHelper::Next(offered.min, offered.max);
  return offered.type == CurrencyType::Soft ? LevelHelper::Get().GetMoneyForTime(drawn) : drawn;
}

Rewards::List<CurrencyReward> AddCurrencies(const ChestData& chest, int count) {
  Rewards::List<CurrencyReward> won;
  for (auto& offered : chest.rewards.currencyRewards) {
    if (offered->max <= 0 || offered->min >= offered->max) continue;
    double amount = 0;
    for (int i = 0; i < count; ++i) amount += DrawAmount(*offered);
    if (amount == 0) continue;
    if (offered->type == CurrencyType::Soft) {
      LevelHelper::Get().AddMoney(amount);
      ProgressEventStageController::AddProgress(amount);
    } else {
      PlayerHelper::Get().AddMoney(offered->type, amount, kPlacement, chest.id);
    }
    won.push_back(std::make_shared<CurrencyReward>(offered->type, amount));
  }
  return won;
}

int GetRandomWearId(const ChestData& chest) {
  auto pool = chest.onlyPossibleWearIds;
  if (pool.empty()) {
    auto& calendar = EventScheduleController::Get();
    if (chest.eventType == EEventType::StoryMode && calendar.IsStoryMod())
      pool = calendar.CurrentEvent()->temporaryEquipmentsIds;
    if (pool.empty()) pool = EquipmentStorage::Get().GetNewDropPool();
    pool.insert(pool.end(), chest.addedWearIds.begin(), chest.addedWearIds.end());
  }
  return pool.at(size_t(RandomHelper::Next(int(pool.size()))));
}

using Items = std::vector<std::pair<int, int>>;  // equipment ids and grades

void GetRandomItemsWithProbabilities(const ChestData& chest, Items& items) {
  for (auto& offered : chest.rewards.equipmentRewards) {
    if (offered->chance <= 0) continue;
    int won = CountTriggered(offered->count, offered->chance);
    for (int i = 0; i < won; ++i) items.push_back({GetRandomWearId(chest), offered->grade});
  }
}

// Always one.
void GetRandomItemWithWeights(const ChestData& chest, bool isForced, Items& items) {
  constexpr int kForcedGrade = 2;
  int total = 0;
  for (auto& offered : chest.rewards.equipmentRewards) total += std::max(offered->chance, 0);
  int left = RandomHelper::Next(total);
  for (auto& offered : chest.rewards.equipmentRewards) {
    if ((left -= std::max(offered->chance, 0)) >= 0) continue;
    items.push_back({GetRandomWearId(chest), isForced ? kForcedGrade : offered->grade});
    return;
  }
}

Rewards::List<EquipmentReward> RandomizeChestEquipmentResult(const ChestData& chest, int count) {
  Items items;
  for (int i = 0; i < count && !chest.rewards.equipmentRewards.empty(); ++i) {
    auto lesson = std::exchange(Run::Get<Tutorial>(), {});
    bool isForced = !lesson.clothes.empty();
    if (!chest.withMultipleItems) {
      GetRandomItemWithWeights(chest, isForced, items);
      continue;
    }
    for (auto& item : lesson.clothes) items.push_back({item.equipmentId, item.grade});
    if (!isForced || lesson.keepsOwn) GetRandomItemsWithProbabilities(chest, items);
  }
  Rewards::List<EquipmentReward> won;
  for (auto& [id, grade] : items) {
    EquipmentUserStorage::Get().AddEquipment(id, grade, 1);
    won.push_back(std::make_shared<EquipmentReward>(id, grade));
    won.back()->level = 1;
  }
  return won;
}

void SendWearStat(const std::vector<RewardRef>& rewards) {
  Items items;
  for (auto& reward : rewards) {
    auto* item = dynamic_cast<EquipmentReward*>(reward.get());
    if (item) items.push_back({item->equipmentId, item->grade});
  }
  if (!items.empty()) StatHelper::SendPlayerGetEquipment(kPlacement, items);
}

}  // namespace

// What was won and that the chests are gone is stored together: nobody opens a chest twice.
std::vector<RewardRef> OpenChests(int id, int count) {
  std::vector<RewardRef> rewards;
  auto* owned = ChestStorage::Get().GetObjectByID(id);
  if (!owned || count <= 0) return rewards;
  auto& chest = *GetLastChestIndex(owned, false);
  DBHelper::AllOrNothing([&] {
    Append(rewards, AddManagerCards(chest, count));
    Append(rewards, AddCurrencies(chest, count));
    Append(rewards, RandomizeChestEquipmentResult(chest, count));
    for (int i = 0; i < count; ++i) PlayerUserStorage::Get().OpenChest(id, chest.id);
  });
  SendWearStat(rewards);
  return rewards;
}

void SetForcedTutorResult(std::vector<EquipmentReward> clothes, bool keepsOwn) {
  Run::Get<Tutorial>() = {std::move(clothes), keepsOwn};
}

}  // namespace ChestHelper
