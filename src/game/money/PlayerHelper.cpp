#include "game/money/PlayerHelper.h"

#include "engine/base/Lists.h"
#include "engine/base/Numbers.h"
#include "game/base/ServerTime.h"
#include "game/chests/FreeChestWatchUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/quests/QuestController.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"

void PlayerHelper::Init() {
  EndSubscriptions();
  auto& record = PlayerUserStorage::Get();
  MyHard = record.GetHard();
  EventTokens = record.GetEventTokens();
  Tickets = record.GetTickets();
  SkinTokens = record.GetSkinTokens();
  EliteSkinTokens = record.GetEliteSkinTokens();
  ResetWithhold();
  MyHard.SubscribeToChanges(this, [&](auto& hard) { record.UpdateMoney(hard); });
  EventTokens.SubscribeToChanges(this, [&](auto& tokens) { record.UpdateEventTokens(tokens); });
  Tickets.SubscribeToChanges(this, [&](auto& tickets) { record.UpdateTickets(tickets); });
  SkinTokens.SubscribeToChanges(this, [&](auto& tokens) { record.UpdateSkinTokens(tokens); });
  EliteSkinTokens.SubscribeToChanges(this, [&](auto& tokens) { record.UpdateEliteSkinTokens(tokens); });
  isInited = true;
}

Observable<Currency>* PlayerHelper::Balance(CurrencyType type) {
  switch (type) {
    case CurrencyType::Hard:
      return &MyHard;
    case CurrencyType::EventToken:
      return &EventTokens;
    case CurrencyType::SkinToken:
      return &SkinTokens;
    case CurrencyType::EliteSkinToken:
      return &EliteSkinTokens;
    case CurrencyType::AdTicket:
      return &Tickets;
    default:
      return nullptr;
  }
}
Observable<Currency>* PlayerHelper::Withhold(CurrencyType type) {
  switch (type) {
    case CurrencyType::Hard:
      return &MyHardWithhold;
    case CurrencyType::EventToken:
      return &EventTokensWithhold;
    case CurrencyType::AdTicket:
      return &TicketsWithhold;
    default:
      return nullptr;
  }
}
const Currency* PlayerHelper::GetMyMoney(CurrencyType type) {
  auto* balance = Balance(type);
  return balance ? &balance->Get() : nullptr;
}
const Currency* PlayerHelper::GetWithhold(CurrencyType type) {
  auto* withhold = Withhold(type);
  return withhold ? &withhold->Get() : nullptr;
}

void PlayerHelper::AddMoney(CurrencyType type, double count, const std::string& placement, int chestId) {
  auto* balance = Balance(type);
  if (!balance) return;
  *balance = balance->Get() + count;
  if (type == CurrencyType::SkinToken) {
    StatHelper::SendStaffSkinPointsGet(NumberText(count, 2), placement);
  } else if (type == CurrencyType::EventToken) {
    if (count > 0 && EventScheduleController::Get().IsProgressEvent()) {
      StatHelper::ProgressEventTokenGet("TokensGet", count, placement, -1, chestId,
                                        PlayerUserStorage::Get().GetData().lastPlayerEventId);
    }
    auto event = count > 0 ? QuestType::GetEventTokens : QuestType::SpendEventTokens;
    QuestController::Get().RegisterEvent(event, 0, count);
  }
}

void PlayerHelper::WithholdMoney(CurrencyType type, double count) {
  if (auto* withhold = Withhold(type)) *withhold = withhold->Get() + count;
}
void PlayerHelper::RemoveWithhold(CurrencyType type, double count) {
  auto* withhold = Withhold(type);
  if (withhold) withhold->SetAndNotify(std::max(withhold->Get() - count, Currency(type)));
}
void PlayerHelper::ResetWithhold() {
  for (auto* withhold : {&MyHardWithhold, &EventTokensWithhold, &TicketsWithhold}) {
    *withhold = Currency(withhold->Get().type);
  }
}

bool PlayerHelper::CanBuy(CurrencyType type, double price) {
  return isInited && type != CurrencyType::AdTicket && Balance(type) && price <= Balance(type)->Get().count;
}
void PlayerHelper::SpendMoney(CurrencyType type, double count) {
  auto* balance = Balance(type);
  if (!balance || type == CurrencyType::AdTicket) return;
  *balance = balance->Get() - count;
  if (type != CurrencyType::EventToken) return;
  auto event = count < 0 ? QuestType::GetEventTokens : QuestType::SpendEventTokens;
  QuestController::Get().RegisterEvent(event, 0, count);
}
void PlayerHelper::SpendTicket(const std::string& placement) {
  Tickets = Tickets.Get() - 1;
  StatHelper::SendSpendTicketStat(placement, Tickets.Get().count);
}

bool PlayerHelper::TryBuy(CurrencyType type, double price) {
  if (CanBuy(type, price)) {
    SpendMoney(type, price);
    return true;
  }
  auto* balance = GetMyMoney(type);
  OnMissing.Raise(type, price - (balance ? balance->count : 0));
  return false;
}

bool PlayerHelper::LvlReached(int lvlToReach) const {
  if (!isInited) return false;
  if (lvlToReach <= 0) return true;
  auto* city = CityStorage::Get().GetCityDataByLevel(lvlToReach);
  if (!city) return false;
  auto& player = PlayerUserStorage::Get().GetData();
  if (Contains(player.cityPassed, city->id)) return true;
  if (player.cityID != city->id) return false;
  auto place = [&](int level) {
    auto found = std::ranges::find(city->lvls, level);
    return found == city->lvls.end() ? 0 : found - city->lvls.begin();
  };
  return place(player.level) >= place(lvlToReach);
}

void PlayerHelper::TryUpdateFreeChestTimers() {
  auto& chests = FreeChestWatchUserStorage::Get();
  int taken = chests.GetFreeChestFreeTakeTime();
  if (taken == 0 || !Utility::NeedUpdateDailyTimer(taken)) return;
  chests.ResetFreeChestFreeTakeTime();
  chests.ResetFreeChestFirstAdTakeTime();
  chests.ResetFreeChestSecondAdTakeTime();
  chests.ResetFreeChestThirdAdTakeTime();
}
