#pragma once
#include <string>

#include "game/prizes/ShopKitStorage.h"

// What counts towards a quest, and the index of what it happened to, where there is one.
enum class QuestType {
  UpgradeBench = 1,  // Bench::MyIndex
  InstallBench,      // the same
  ExecuteOrders,
  UpgradeBenchToLevel,  // the same; the level
  SellGoodsOfBench,     // the same
  TakeTips,
  HireWorkers,
  HireAdWorker,
  GetMoneyFromInvestor,
  UpgradeAnyUpgrades,
  ExecuteCarOrders,
  GetEventTokens,
  SpendEventTokens,
  GetSoft,
  UpgradeManager,   // the id of a progress event's manager; his level
  MakeOffer,        // the progress of its stage
  AutomateManager,  // the manager's id - 1
};

struct QuestData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/QuestData", "questStorage"};
  QuestType type{};
  int index = 0;  // of the bench or manager it is about; -1: any, or all managers
  double value = 0;
  ShopKitElement reward;
  ShopKitElement rewardTicket;  // for players who use advertisement tickets
  int title = 0;
  int description = 0;
  std::string icon;
  FIELDS(id, type, index, value, reward, rewardTicket, title, description, icon)
};

class QuestStorage : public BaseDataStorage<QuestData> {
 public:
  static QuestStorage& Get();

  void InitTicketData();  // once the player's record is loaded
};
