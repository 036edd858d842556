#include "game/events/progress/MainProgressEventManagerController.h"

#include <algorithm>
#include <cmath>

#include "game/base/ServerTime.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/StatHelper.h"
#include "game/quests/QuestController.h"
#include "storage/DBHelper.h"

namespace MainProgressEventManagerController {

using Type = EProgressEventManagerType;
using Characteristic = EProgressEventManagerCharacteristicType;

namespace {

const ProgressEventManagerConfig& Row(int id) { return ProgressEventManagerStorage::Get().GetById(id); }
ProgressEventManagerUserData& Record(int id) { return *ProgressEventManagerUserStorage::Get().GetById(id); }
int PlayedEvent() { return PlayerUserStorage::Get().GetData().lastPlayerEventId; }

// Null: he isn't hired, or has reached the last.
const ProgressEventManagerLevelConfig* NextLevel(int id) {
  int level = GetManagerLevel(id);
  bool hasNext = level > 0 && level < Row(id).maxLevel && !Row(id).IsMaxLevel(level);
  return hasNext ? &Row(id).GetLevel(level) : nullptr;
}

double ValueOf(int id, Characteristic type) {
  int level = GetManagerLevel(id);
  return level == 0 ? 1 : Row(id).GetCharacteristic(type).GetValue(level);
}

double ProductOf(Type managers, Characteristic type) {
  double product = 1;
  for (int id : GetManagersByType(managers)) product *= ValueOf(id, type);
  return product;
}

}  // namespace

void AddCards(int id, int cardCount, const std::string& placement, int chestId) {
  StatHelper::ProgressEventTokenGet("CardsGet", cardCount, placement, id, chestId, PlayedEvent());
  auto& manager = Record(id);
  DBHelper::AllOrNothing([&] {
    if (manager.Level() == 0) manager.SetLevel(1);
    manager.SetCardCount(manager.CardCount() + cardCount);
  });
}

// In another version of the game the player may have come beyond the last of this.
int GetManagerLevel(int id) { return std::min(Record(id).Level(), Row(id).maxLevel); }

void SetManagerLevel(int id, int level) {
  DBHelper::AllOrNothing([&] {
    Record(id).SetLevel(std::min(level, Row(id).maxLevel));
    Record(id).SetCardCount(0);
  });
}

std::vector<int> GetManagersByType(EProgressEventManagerType type) {
  std::vector<int> ids;
  for (auto& manager : ProgressEventManagerStorage::Get().All()) {
    if (manager.type == type) ids.push_back(manager.id);
  }
  return ids;
}

bool CanUpgradeManager(int id) { return NextLevel(id) && !MissingForUpgrade(id).IsAny(); }

bool TryUpgrade(int id) {
  if (!CanUpgradeManager(id)) return false;
  auto& cost = *NextLevel(id);
  auto& manager = Record(id);
  DBHelper::AllOrNothing([&] {
    manager.SetCardCount(manager.CardCount() - cost.cardCost);
    PlayerHelper::Get().SpendMoney(CurrencyType::EventToken, cost.tokenCost);
    manager.SetLevel(manager.Level() + 1);
  });
  QuestController::Get().RegisterEvent(QuestType::UpgradeManager, id, manager.Level());
  StatHelper::ProgressEventTokenSpend(id, manager.Level() - 1, PlayedEvent());
  return true;
}

Missing MissingForUpgrade(int id) {
  auto* cost = NextLevel(id);
  if (!cost) return {};
  double tokens = std::floor(PlayerHelper::Get().EventTokensProperty().Get().ToPower(0));
  return {.tokens = int(std::max(cost->tokenCost - tokens, 0.)),
          .cards = std::max(cost->cardCost - Record(id).CardCount(), 0)};
}

int PriceOf(const Missing& missing) {
  auto& event = ProgressEventStorage::Get().GetPlayed();
  int price = int(event.cardToHardAddPurchaseCoef * missing.cards +
                  event.tokenToHardAddPurchaseCoef * missing.tokens);
  return missing.IsAny() ? std::max(price, 1) : 0;
}

bool TryBuy(int id, const Missing& missing) {
  int price = PriceOf(missing);
  bool isPaid = false;
  DBHelper::AllOrNothing([&] {
    isPaid = PlayerHelper::Get().TryBuy(CurrencyType::Hard, price);
    if (!isPaid) return;
    if (missing.tokens > 0)
      PlayerHelper::Get().AddMoney(CurrencyType::EventToken, missing.tokens, "progressEvent");
    if (missing.cards > 0) AddCards(id, missing.cards, "Shop");
  });
  if (isPaid) StatHelper::SendBuyForHardStat("BuyCardsForHard", -1, price);
  return isPaid;
}

static bool WaitsForAutomation(int id) {
  int needed = Row(id).automatedLevel;
  return needed >= 1 && GetManagerLevel(id) >= needed && !IsLocalManagerAutomated(id);
}

bool IsAutomationOffered(int id) { return Row(id).type == Type::Local && WaitsForAutomation(id); }

bool TryAutomate(int id) {
  double price = Row(id).automationCost;
  if (!IsAutomationOffered(id) || !LevelHelper::Get().CanPay(price)) return false;
  DBHelper::AllOrNothing([&] {
    LevelHelper::Get().SpendMoney(price);
    Record(id).SetIsAutomated(true);
  });
  QuestController::Get().RegisterEvent(QuestType::AutomateManager, id - 1);
  StatHelper::ProgressEventManagerAutomated(id, PlayedEvent());
  return true;
}

bool IsLocalManagerAutomated(int id) { return Record(id).IsAutomated(); }

Step AffordableStep(int id) {
  if (WaitsForAutomation(id))
    return LevelHelper::Get().CanPay(Row(id).automationCost) ? Step::Automate : Step::None;
  return CanUpgradeManager(id) ? Step::Upgrade : Step::None;
}

double GetLocalIncomeCoef(int id) { return ValueOf(id, Characteristic::IncomeCoef); }
double GetGlobalIncomeCoef() { return ProductOf(Type::Income, Characteristic::GlobalIncome); }
double GetLocalIncomeCoefWithGlobal(int id) { return GetLocalIncomeCoef(id) * GetGlobalIncomeCoef(); }
double GetGlobalAccelerationCoef() { return ProductOf(Type::Acceleration, Characteristic::AccelerationCoef); }

void Produce(int id) {
  auto& manager = Record(id);
  bool isProducer = Row(id).type == Type::Card || Row(id).type == Type::Token;
  if (!isProducer || manager.Level() == 0 || manager.GoodCount() > 0) return;
  if (manager.LastCollectTime() + ValueOf(id, Characteristic::TimeProducing) > Utility::GetUnixTime()) return;
  manager.SetGoodCount(int(ValueOf(id, Characteristic::GoodProducing)));
  ProgressEventManagerUserStorage::Get().Save(manager);
}

}  // namespace MainProgressEventManagerController
