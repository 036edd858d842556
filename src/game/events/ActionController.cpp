#include "game/events/ActionController.h"

#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/rewards/Prizes.h"

// The line of tasks

const ActionData* ActionController::Data() {
  auto* city = EventScheduleController::Get().CurrentEventCityData();
  return city ? ActionStorage::Get().GetObjectByID(city->actionId) : nullptr;
}
ActionUserData& ActionController::Record(const ActionData& action) {
  return *ActionUserStorage::Get().GetDataOrCreateNew(action.id, true);
}

std::vector<const ActionQuestData*> ActionController::quests() const {
  auto* action = Data();
  return action ? QuestsOf(*action) : std::vector<const ActionQuestData*>();
}
std::vector<const ActionQuestData*> ActionController::QuestsOf(const ActionData& action) {
  std::vector<const ActionQuestData*> quests;
  for (int id : action.quests) {
    if (auto* quest = ActionQuestStorage::Get().GetObjectByID(id)) quests.push_back(quest);
  }
  std::ranges::sort(quests, {}, &ActionQuestData::sort);
  return quests;
}

int ActionController::CurrentQuestIndex() const {
  auto* action = Data();
  int current = action ? Record(*action).currentQuest : 0;
  return current < int(quests().size()) ? current : -1;
}
const ActionQuestData* ActionController::currentQuest() const {
  int current = CurrentQuestIndex();
  return current < 0 ? nullptr : quests()[size_t(current)];
}

bool ActionController::isPremActivate() const {
  auto* action = Data();
  return action && Record(*action).isPremActive;
}
int ActionController::buyPremSlotId() const { return Data() ? Data()->premSlotId : 0; }
int ActionController::actionName() const { return Data() ? Data()->name : 1; }

std::optional<ShopKitElement> ActionController::NextPrize() const {
  auto line = quests();
  if (line.empty()) return std::nullopt;
  if (auto* quest = currentQuest())
    return isPremActivate() ? quest->shopKitElementPrem : quest->shopKitElementDefault;
  if (isPremActivate()) return std::nullopt;
  return line.back()->shopKitElementPrem;
}

std::optional<bool> ActionController::IsQuestCompleted(int questId) const {
  if (!Data()) return std::nullopt;
  auto line = quests();
  auto place = std::ranges::find(line, questId, &ActionQuestData::id) - line.begin();
  int current = CurrentQuestIndex();
  return place < std::ssize(line) && (current < 0 || place < current);
}

static void Join(std::vector<ShopKitElement>& prizes, const ShopKitElement& prize) {
  auto same = std::ranges::find_if(prizes, [&](auto& other) {
    return prize.rewardType != KitElementType::Clothes && other.rewardType == prize.rewardType &&
           other.rewardId == prize.rewardId;
  });
  same == prizes.end() ? prizes.push_back(prize) : void(same->count += prize.count);
}

std::vector<ShopKitElement> ActionController::PrizesOf(int actionId, int completedQuests) {
  std::vector<ShopKitElement> prizes;
  auto* action = ActionStorage::Get().GetObjectByID(actionId);
  if (!action) return prizes;
  auto line = QuestsOf(*action);
  line.resize(std::min(line.size(), size_t(completedQuests)));
  for (auto* quest : line) {
    Join(prizes, quest->shopKitElementDefault);
    if (Record(*action).isPremActive) Join(prizes, quest->shopKitElementPrem);
  }
  return prizes;
}

// What the player does

// Its benches count only while the player is in the event.
const CityData* ActionController::GetCity() {
  if (LevelIsInEventState::IsInEvent()) return EventScheduleController::Get().CurrentEventCityData();
  return CityStorage::Get().GetObjectByID(PlayerUserStorage::Get().GetData().cityID);
}

bool ActionController::IsReached(const ActionQuestData& quest, const BenchLevels& levels) {
  if (quest.benchId < 0)
    return std::ranges::all_of(levels, [&](auto& bench) { return bench.second >= quest.lvl; });
  auto bench = levels.find(quest.benchId);
  return bench != levels.end() && bench->second >= quest.lvl;
}

void ActionController::CheckQuests(const BenchLevels& levels) {
  auto* city = GetCity();
  while (auto* quest = currentQuest()) {
    if (!city || city->actionId != Data()->id || !IsReached(*quest, levels)) return;
    RewardPlayer(*quest);
  }
}

static void Grant(const ShopKitElement& prize) {
  using enum KitElementType;
  Prizes::Grant(prize, {.placement = "eventPrize",
                        .gems = "event_quest",
                        .tickets = "",
                        .clothes = "chest",
                        .kinds = {Chest, Hard, AdSkip, Clothes, X2Revenue, AdTicket}});
}

void ActionController::RewardPlayer(const ActionQuestData& quest) {
  auto& action = *Data();
  auto& record = Record(action);
  StatHelper::SendStatTakeEventActionPrize(action.id, EventScheduleController::Get().CurrentEvent()->id,
                                           quest.id, record.isPremActive);
  DBHelper::AllOrNothing([&] {
    if (record.isPremActive) Grant(quest.shopKitElementPrem);
    Grant(quest.shopKitElementDefault);
    PlayerUserStorage::Get().SetPreviousEventQuest(++record.currentQuest);
    ActionUserStorage::Get().UpdateItem(record);
  });
  OnCompleted.Raise(quest);
  OnChanged.Raise();
}

void ActionController::BuyPrem() {
  auto* action = Data();
  if (!action) return;
  auto& record = Record(*action);
  DBHelper::AllOrNothing([&] {
    record.isPremActive = true;
    ActionUserStorage::Get().UpdateItem(record);
    auto line = quests();
    line.resize(std::min(line.size(), size_t(record.currentQuest)));
    for (auto* done : line) Grant(done->shopKitElementPrem);
  });
  OnChanged.Raise();
}
