#include "game/player/PlayerUserStorage.h"

#include <cmath>

#include "engine/base/Lists.h"
#include "game/base/BuildNumber.h"
#include "game/base/ServerTime.h"
#include "game/chests/ChestStorage.h"
#include "game/events/AnimalUserStorage.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/UserServerId.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/shop/Shop.h"

PlayerUserStorage& PlayerUserStorage::Get() { return Run::Get<PlayerUserStorage>(); }
PlayerUserStorage::PlayerUserStorage() { blank.level = blank.cityID = blank.lastPlayerEventId = 0; }

void PlayerUserData::OnDeserealized() {
  myCurrencyEssence.type = CurrencyType::EventToken;
  myCurrency.type = CurrencyType::Hard;
  adTickets.type = CurrencyType::AdTicket;
}

// Old versions of the game kept the slots that were bought, but not the purchases that they belong to.
static size_t CountNameless(const PlayerUserData& player) {
  size_t all = player.purchasedInApps.size();
  return all - std::min(all, player.grantedPurchases.size());
}

static void AddMissing(std::vector<int>& orders, const std::vector<int>& more) {
  for (int order : more) {
    if (!Contains(orders, order)) orders.push_back(order);
  }
}

void PlayerUserData::TakeOverPurchases(const PlayerUserData& here) {
  auto& slots = here.purchasedInApps;
  auto purchases = here.owedPurchases;
  for (size_t i = std::max(CountNameless(here), CountNameless(*this)); i < slots.size(); ++i) {
    auto& id = here.grantedPurchases[here.grantedPurchases.size() + i - slots.size()];
    if (purchases.empty() || purchases.back().id != id) purchases.push_back({id, {}});
    purchases.back().slots.push_back(slots[i]);
  }
  for (auto& purchase : purchases) {
    bool isOwed = Contains(owedPurchases, purchase.id, &OwedPurchase::id);
    if (!isOwed && !Contains(grantedPurchases, purchase.id)) owedPurchases.push_back(purchase);
  }
  AddMissing(xsollaPuchases, here.xsollaPuchases);
}

void PlayerUserData::RememberPlayers(const PlayerUserData& here) {
  auto players = here.otherPlayers;
  if (here.saveSync) {
    players.push_back(here.firstServerId);
  } else {
    AddMissing(xsollaPuchases, here.xsollaPuchases);
  }
  for (auto& id : players) {
    if (!id.empty() && !Contains(otherPlayers, id)) otherPlayers.push_back(id);
  }
}

void PlayerUserData::SetLevelStartTime() {
  levelStartTime = Utility::GetUnixTime();
  PlayerUserStorage::Get().UpdateItem(*this);
}

bool PlayerUserData::CanShowSecondaryEventTutorial(int itemId) {
  if (AnimalUserStorage::Get().GetDataOrCreateNew(itemId, true)->level > 0)
    PassSecondaryEventTutorial(itemId);
  return !Contains(secondaryEventsPassedTutorials, itemId);
}

void PlayerUserData::PassSecondaryEventTutorial(int itemId) {
  if (Contains(secondaryEventsPassedTutorials, itemId)) return;
  secondaryEventsPassedTutorials.push_back(itemId);
  PlayerUserStorage::Get().UpdateItem(*this);
}

PlayerUserData* PlayerUserStorage::GetDataOrCreateNew(int id, bool needCreateNew) {
  return FindOrAddOnceLoaded(id, needCreateNew);
}

void PlayerUserStorage::UpdateMoney(const Currency& hard) {
  GetData().myCurrency = hard;
  OnHardChanged.Raise(hard.count);
  Save();
}
void PlayerUserStorage::UpdateMoney(double hard) {
  GetData().myCurrency.count = hard;
  OnHardChanged.Raise(hard);
  Save();
}
void PlayerUserStorage::UpdateEventTokens(const Currency& tokens) {
  Change(&PlayerUserData::myCurrencyEssence, tokens);
  OnEventTokenChanged.Raise(GetEventTokens());
}
void PlayerUserStorage::UpdateSkinTokens(const Currency& tokens) {
  Change(&PlayerUserData::skinTokens, tokens);
}
void PlayerUserStorage::UpdateEliteSkinTokens(const Currency& tokens) {
  Change(&PlayerUserData::eliteSkinTokens, tokens);
}
void PlayerUserStorage::UpdateTickets(const Currency& tickets) {
  GetData().adTickets = tickets;
  OnAdTicketsChanged.Raise(tickets.count);
  if (_inited) Save();
}
void PlayerUserStorage::WipeEventTokens() {
  GetEventTokens().count = 0;
  GetEventTokens().power = 0;
  Save();
}

int PlayerUserStorage::GetLevel() {
  return LevelIsInEventState::IsInEvent() ? GetData().eventLevel : GetData().level;
}
int PlayerUserStorage::GetLastOnlineTime() {
  return LevelIsInEventState::IsInEvent() ? GetData().lastOnlineEventTime : GetData().lastOnlineTime;
}
int PlayerUserStorage::EventLevelPlayedBetween(int start, int end) {
  int time = GetData().lastOnlineEventTime;
  return start < time && time < end ? GetData().eventLevel : 0;
}
bool PlayerUserStorage::SetCurrentEvent(const EventScheduleData* event) {
  if (!event || GetData().currentEventId == event->id) return false;
  Change(&PlayerUserData::currentEventId, event->id);
  return true;
}

void PlayerUserStorage::SkipAd() {
  Change(&PlayerUserData::isAdSkipped, true);
  OnAdSkipped.Raise(true);
}
void PlayerUserStorage::MakeX2Revenue() {
  Change(&PlayerUserData::x2Revenue, true);
  OnX2RevenueChanged.Raise(true);
}
bool PlayerUserStorage::IsX2RevenueActive() {
  return !EventScheduleController::Get().IsProgressEvent() && GetData().x2Revenue;
}
void PlayerUserStorage::InitSkipAdType() {
  if (!_inited || GetData().adSkipType != AdSkipType::Undefined) return;
  bool usesTickets = Subscriptions::Get().IsSubscriptionActive() ||
                     (!GetData().isAdSkipped && FeaturesDisablingStorage::Get().IsTicketsAvailable());
  Change(&PlayerUserData::adSkipType, usesTickets ? AdSkipType::AdTicket : AdSkipType::FullSkip);
}
void PlayerUserStorage::AdMoneySpend(float amount) {
  Change(&PlayerUserData::totalMoneySpend, GetData().totalMoneySpend + amount);
}
void PlayerUserStorage::AddAdRevenue(double amount) {
  double total = GetData().totalAdRevenue + amount;
  if (!std::isfinite(total)) return Log::Error("An advertisement can't have brought {}", amount);
  Change(&PlayerUserData::totalAdRevenue, total);
}
int PlayerUserStorage::AddInAppPurchase(int slotId) {
  auto& purchases = GetData().purchasedInApps;
  purchases.push_back(slotId);
  Save();
  return int(purchases.size());
}
bool PlayerUserStorage::IsPurchaseGranted(const std::string& purchaseId) {
  return Contains(GetData().grantedPurchases, purchaseId);
}
void PlayerUserStorage::RememberGrantedPurchase(const std::string& purchaseId, size_t slots) {
  auto& purchases = GetData().grantedPurchases;
  purchases.insert(purchases.end(), std::max<size_t>(slots, 1), purchaseId);
  std::erase_if(GetData().owedPurchases, [&](auto& owed) { return owed.id == purchaseId; });
  Save();
}
const std::string& PlayerUserStorage::GetFirstServerId() {
  if (GetData().firstServerId.empty()) Change(&PlayerUserData::firstServerId, UserServerId());
  return GetData().firstServerId;
}
bool PlayerUserStorage::IsOtherPlayer(const std::string& firstServerId) {
  return firstServerId != GetFirstServerId() && Contains(GetData().otherPlayers, firstServerId);
}
void PlayerUserStorage::AddXsollaPurchase(int orderId) {
  GetXsollaPurchases().push_back(orderId);
  Save();
}
void PlayerUserStorage::RemoveXsollaPurchase(int orderId) {
  auto& orders = GetXsollaPurchases();
  if (auto found = std::ranges::find(orders, orderId); found != orders.end()) orders.erase(found);
  Save();
}

void PlayerUserStorage::AcceptLicense() {
  GetData().licenseAcceptedTime = Utility::GetUnixTime();
  Change(&PlayerUserData::licenseAccepted, true);
}
int PlayerUserStorage::GetVersionNumber() {
  if (GetData().lastVersionNumber == 0) SetVersionNumber(BuildNumber::Number);
  return GetData().lastVersionNumber;
}
void PlayerUserStorage::Sync() {
  if (!IsSynced()) Change(&PlayerUserData::saveSync, true);
}
bool PlayerUserStorage::RelicsAreAlternative() {
  bool areAlternative = GetData().relicsAreAlternative;
  if (!areAlternative && FeaturesDisablingStorage::Get().RelicsAreAlternative()) SetRelicsAreAlternative();
  return areAlternative;
}
void PlayerUserStorage::SetRelicsAreAlternative() {
  GetData().relicsAreAlternative = true;
  if (_inited) Save();
}
void PlayerUserStorage::AddWheelOfFortuneWatchesCount() {
  Change(&PlayerUserData::wheelOfFortuneWatchesCount, GetWheelOfFortuneWatchesCount() + 1);
}
void PlayerUserStorage::TryUpdateThreeDayFirstTakeTime(int unixTime) {
  if (_inited && GetThreeDaysRewardFirstGetTime() == 0) {
    Change(&PlayerUserData::threeDaysRewardFirstGetTime, unixTime);
  }
}
PlayerMarathon& PlayerUserStorage::GetPlayerMarathon() {
  if (!GetData().playerMarathon) SetPlayerMarathon({});
  return *GetData().playerMarathon;
}
void PlayerUserStorage::SetPlayerMarathon(const PlayerMarathon& marathon) {
  GetData().playerMarathon = marathon;
  Save();
}

namespace {

ChestsWithCounter* Find(std::vector<ChestsWithCounter>& chests, int chestId) {
  auto found = std::ranges::find(chests, chestId, &ChestsWithCounter::id);
  return found == chests.end() ? nullptr : &*found;
}

int CountOf(std::vector<ChestsWithCounter>& chests, int chestId) {
  auto* chest = Find(chests, chestId);
  return chest ? chest->count : 0;
}

void AddOne(std::vector<ChestsWithCounter>& chests, int chestId) {
  if (auto* chest = Find(chests, chestId)) {
    ++chest->count;
  } else {
    chests.push_back({chestId, 1});
  }
}

int ReplacementOf(int chestId) {
  auto* chest = ChestStorage::Get().GetObjectByID(chestId, true);
  return chest ? chest->id : chestId;
}

}  // namespace

void PlayerUserStorage::AddChestInStock(int chestId, bool replaceChestIfNeeded) {
  AddOne(GetChestsInStock(), replaceChestIfNeeded ? ReplacementOf(chestId) : chestId);
  Save();
  OnChestsChanged.Raise();
}
void PlayerUserStorage::OpenChest(int chestId, int openedId) {
  auto& stock = GetChestsInStock();
  if (auto* chest = Find(stock, chestId)) {
    if (--chest->count == 0) stock.erase(stock.begin() + (chest - stock.data()));
  } else {
    Log::Error("Try to open not-existent ");
  }
  AddOne(GetChestsOpen(), openedId);
  Save();
  OnChestsChanged.Raise();
}
int PlayerUserStorage::GetChestsInStockCount(int chestId) { return CountOf(GetChestsInStock(), chestId); }
int PlayerUserStorage::GetChestOpenCount(int chestId) { return CountOf(GetChestsOpen(), chestId); }

void PlayerUserStorage::WipeTemporarryChests() {
  std::erase_if(GetChestsInStock(), [](auto& owned) {
    auto* chest = ChestStorage::Get().GetObjectByID(owned.id, true);
    return chest && chest->eventType >= EEventType::StoryMode;
  });
  Save();
}

void PlayerUserStorage::ReplaceChestsIfNeeded() {
  ReplaceFreeChestsProgress();
  auto& stock = GetChestsInStock();
  bool hasReplacedChests = std::ranges::any_of(stock, [](auto& owned) {
    auto* chest = ChestStorage::Get().GetObjectByID(owned.id);
    return chest && chest->replaceChestId > 0;
  });
  if (!hasReplacedChests) return;
  for (auto& owned : stock) owned.id = ReplacementOf(owned.id);
  Save();
}
void PlayerUserStorage::ReplaceFreeChestsProgress() {
  auto opened = GetChestsOpen();
  for (auto& [id, count] : opened) {
    auto* chest = ChestStorage::Get().GetObjectByID(id);
    if (!chest || chest->nextLevelId <= 0 || chest->replaceChestId <= 0) continue;
    if (!Find(GetChestsOpen(), chest->replaceChestId))
      GetChestsOpen().push_back({chest->replaceChestId, count});
  }
  Save();
}
