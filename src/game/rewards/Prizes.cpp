#include "game/rewards/Prizes.h"

#include "engine/base/Lists.h"
#include "game/base/ServerTime.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/chests/ChestHelper.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"

namespace {

void SkipTime(int seconds, bool tells) {
  double money = LevelHelper::Get().GetMoneyForTime(seconds);
  LevelHelper::Get().AddMoney(money);
  ProgressEventStageController::AddProgress(money);
  if (tells) Prizes::News::Get().timeSkipped.Raise(seconds, money);
}

int Later(int end, int seconds) { return std::max(Utility::GetUnixTime(), end) + seconds; }

// For some players the videos' boost has no end.
void ProlongAdBoost(int seconds) {
  constexpr int kWithoutEnd = -1;
  auto& boosts = BoostUserStorage::Get();
  if (int end = boosts.GetAdBonusTime(); end != kWithoutEnd) boosts.SetAdBonusTime(Later(end, seconds));
}

void ProlongMultiplier(int multiplier, int seconds) {
  auto& boosts = BoostUserStorage::Get();
  auto later = [&](int end) { return Later(end, seconds); };
  if (multiplier == 2) boosts.SetAdditionalX2BonusTime(later(boosts.GetAdditionalX2AdBonusTime()));
  if (multiplier == 4) boosts.AddX4BonusTime(seconds);
  if (multiplier == 5) boosts.SetAdditionalX5BonusTime(later(boosts.GetAdditionalX5AdBonusTime()));
}

}  // namespace

void Prizes::Grant(const ShopKitElement& prize, const Source& source) {
  if (!source.kinds.empty() && !Contains(source.kinds, prize.rewardType)) return;
  auto& balances = PlayerHelper::Get();
  auto& boosts = BoostUserStorage::Get();
  switch (int count = prize.count; prize.rewardType) {
    case KitElementType::Chest:
      return ChestHelper::AddChest(prize.rewardId, count, source.replacesChests);
    case KitElementType::Hard:
      balances.AddMoney(CurrencyType::Hard, count, source.placement);
      return StatHelper::SendGetHardStat(source.gems, count, source.shopSlotId);
    case KitElementType::AdSkip:
      return PlayerUserStorage::Get().SkipAd();
    case KitElementType::Clothes:
      EquipmentUserStorage::Get().AddEquipment(prize.rewardId, prize.rewardGrade, 1);
      if (source.clothes.empty()) return;
      return StatHelper::SendPlayerGetEquipment(source.clothes, {{prize.rewardId, prize.rewardGrade}});
    case KitElementType::X2Revenue:
      return PlayerUserStorage::Get().MakeX2Revenue();
    case KitElementType::EventToken:
      return balances.AddMoney(CurrencyType::EventToken, count, source.placement);
    case KitElementType::SkipTime:
      return SkipTime(count, source.tellsOfSkippedTime);
    case KitElementType::AdBoostTime:
      return ProlongAdBoost(count);
    case KitElementType::AdditionalMultiplierBonus:
      return ProlongMultiplier(prize.rewardId, count);
    case KitElementType::AdTicket:
      balances.AddMoney(CurrencyType::AdTicket, count, source.placement);
      if (source.tickets.empty()) return;
      return StatHelper::GetTicketStat(source.tickets, count, balances.TicketsProperty().Get().count);
    case KitElementType::BoostWindowAccumulatedX2Revenue:
      return boosts.AddX2AccumulatedCount(count);
    case KitElementType::BoostWindowAccumulatedX5Revenue:
      return boosts.AddX5AccumulatedCount(count);
    case KitElementType::BoostWindowAccumulatedSkipTime:
      return boosts.AddSkipTimeAccumulatedCount(count);
    case KitElementType::ProgressEventCard:
      return MainProgressEventManagerController::AddCards(prize.rewardId, count, source.placement);
  }
}
