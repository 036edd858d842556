#include "game/events/FillingEvent.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "game/base/ServerTime.h"
#include "game/money/PlayerHelper.h"
#include "game/player/StatHelper.h"
#include "game/rewards/Prizes.h"
#include "game/rewards/RewardController.h"
#include "game/shop/ShopSlotUserDataStorage.h"

static constexpr const char* kStatistics = "SecondaryEvent";

std::optional<FillingEvent> FillingEvent::Of(const SecondaryEventScheduleData& schedule) {
  auto* data = SecondaryEventStorage::Get().GetObjectByID(schedule.eventItemId);
  if (!data) return std::nullopt;
  AnimalUserStorage::Get().Bind(schedule);
  return FillingEvent(schedule, *data);
}

int FillingEvent::SecondsToEnd() const { return schedule->EndTime() - Utility::GetUnixTime(); }
int FillingEvent::SecondsToClaimEnd() const { return SecondsToEnd() + schedule->timeToClaimRewards; }
bool FillingEvent::IsRunning() const { return SecondsToEnd() > 0; }

const char* FillingEvent::TypeName() const {
  return data->id == 1 ? "Cat" : data->id == 2 ? "Christmas" : "";
}

// Feeding

int FillingEvent::TokensToNextLevel() const {
  return IsAtTop() ? 1 : data->progressData[size_t(Record().level)].tokensToNextLevel;
}

void FillingEvent::RepairLevel() const {
  auto& record = Record();
  while (!IsAtTop() && record.feedCount > TokensToNextLevel()) {
    record.feedCount -= TokensToNextLevel();
    ++record.level;
    AnimalUserStorage::Get().UpdateItem(record);
  }
}

void FillingEvent::Feed() const {
  auto& record = Record();
  if (record.foodCount <= 0 || IsAtTop() || !IsRunning()) return;
  --record.foodCount;
  bool isFull = ++record.feedCount >= TokensToNextLevel();
  if (isFull) {
    record.feedCount = 0;
    ++record.level;
  }
  AnimalUserStorage::Get().UpdateItem(record);
  if (isFull) {
    StatHelper::SendSecondaryEventStat(schedule->id, kStatistics, "level_up", record.level, record.foodCount,
                                       TypeName());
  }
}

bool FillingEvent::CanLevelUp() const {
  return !IsAtTop() && Record().foodCount + Record().feedCount >= TokensToNextLevel();
}

// Prizes

static const SecondaryEventGiftData* AsGift(const SecondaryEventRewardData& reward) {
  return dynamic_cast<const SecondaryEventGiftData*>(&reward);
}

FillingEvent::Obstacle FillingEvent::ObstacleTo(const SecondaryEventRewardData& reward) const {
  auto& record = Record();
  if (record.level < reward.Level()) return Obstacle::Level;
  if (!AsGift(reward) && !IsClaimed(reward) && !record.CanClaimProgressReward(reward.id))
    return Obstacle::PreviousReward;
  bool costsTokens = reward.slotType == ShopSlotType::Free && reward.shopSlotId == 0;
  return costsTokens && record.foodCount < reward.price ? Obstacle::Tokens : Obstacle::None;
}

bool FillingEvent::IsClaimed(const SecondaryEventRewardData& reward) const {
  return AsGift(reward) ? Record().IsGiftRewardClaimed(reward.id)
                        : Record().IsProgressRewardClaimed(reward.id);
}

bool FillingEvent::HasFreeReward() const {
  auto isFree = [&](auto& reward) {
    return reward.shopSlotId == 0 && !IsClaimed(reward) && ObstacleTo(reward) == Obstacle::None;
  };
  return std::ranges::any_of(data->progressData, isFree) || std::ranges::any_of(data->giftData, isFree);
}

bool FillingEvent::HasOpenGift() const {
  return std::ranges::any_of(
      data->giftData, [&](auto& gift) { return !IsClaimed(gift) && ObstacleTo(gift) != Obstacle::Level; });
}

// Null: the tables lack it.
static const ShopKitData* KitOf(const SecondaryEventRewardData& reward) {
  auto* step = dynamic_cast<const SecondaryEventProgressData*>(&reward);
  int id = step ? step->rewardId : 0;
  if (reward.shopSlotId) {
    auto* slot = ShopSlotDataStorage::Get().GetObjectByID(reward.shopSlotId);
    if (!slot) Log::Error("ShopSlot {} was not found!", reward.shopSlotId);
    if (!slot) return nullptr;
    id = slot->rewardId;
  }
  auto* kit = ShopKitStorage::Get().GetObjectByID(id);
  if (!kit) Log::Error("ShopKit {} was not found!", id);
  return kit;
}

bool FillingEvent::HasAllPrizes() const {
  auto isGiftThere = [](auto& gift) { return gift.shopSlotId == 0 || KitOf(gift); };
  return std::ranges::all_of(data->progressData, KitOf) && std::ranges::all_of(data->giftData, isGiftThere);
}

std::vector<RewardRef> FillingEvent::Contents(const SecondaryEventRewardData& reward) const {
  auto* gift = AsGift(reward);
  if (gift && gift->shopSlotId == 0) return gift->rewards.ToList();
  std::vector<RewardRef> contents;
  if (auto* kit = KitOf(reward)) {
    for (auto& element : kit->elements)
      contents.push_back(Rewards::ConvertShopKitElementToRewardData(element));
  }
  return contents;
}

bool FillingEvent::Claim(const SecondaryEventRewardData& reward) const {
  bool isTaken = false;
  DBHelper::AllOrNothing([&] {
    isTaken = !IsClaimed(reward) && ObstacleTo(reward) == Obstacle::None && Pay(reward);
    if (!isTaken) return;
    MarkClaimed(reward);
    Grant(reward);
  });
  return isTaken;
}

bool FillingEvent::Pay(const SecondaryEventRewardData& reward) const {
  if (reward.slotType == ShopSlotType::Hard)
    return PlayerHelper::Get().TryBuy(CurrencyType::Hard, reward.price);
  if (reward.slotType == ShopSlotType::Free) Record().foodCount -= reward.price;
  return true;
}

void FillingEvent::Grant(const SecondaryEventRewardData& reward) const {
  if (auto* gift = AsGift(reward)) return RewardController::Reward(gift->rewards.ToList(), Placement(reward));
  auto* kit = KitOf(reward);
  if (!kit) return;
  for (auto& element : kit->elements) Prizes::Grant(element, {.placement = Placement(reward)});
}

void FillingEvent::MarkClaimed(const SecondaryEventRewardData& reward) const {
  bool isGift = AsGift(reward);
  isGift ? Record().ClaimGiftReward(reward.id) : Record().ClaimProgressReward(reward.id);
  StatHelper::SendSecondaryEventClaimRewardStat(
      schedule->id, kStatistics, isGift ? "gift_reward_claim" : "reward_claim", reward.id, TypeName());
}

std::string FillingEvent::Placement(const SecondaryEventRewardData& reward) const {
  std::string_view event = data->id == 1 ? "cat_event" : data->id == 2 ? "christmas_event" : "";
  if (event.empty()) return "";
  return fmt::format("{}{}_{}", event, AsGift(reward) ? "_gift" : "", reward.Level());
}

void FillingEvent::MarkBought() const {
  int end = schedule->EndTime() + schedule->timeToClaimRewards;
  auto mark = [&](const SecondaryEventRewardData& reward) {
    auto* slot = ShopSlotUserDataStorage::Get().GetDataOrCreateNew(reward.shopSlotId, false);
    bool isBought = slot && schedule->StartTime() < slot->lastBuyTime && slot->lastBuyTime < end;
    if (reward.shopSlotId && isBought && !IsClaimed(reward)) MarkClaimed(reward);
  };
  std::ranges::for_each(data->progressData, mark);
  std::ranges::for_each(data->giftData, mark);
}
