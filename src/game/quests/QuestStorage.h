#pragma once
#include <string>

#include "game/rewards/ShopKitStorage.h"

enum class QuestType {
  UpgradeBench = 1,
  InstallBench,
  ExecuteOrders,
  UpgradeBenchToLevel,
  SellGoodsOfBench,
  TakeTips,
  HireWorkers,
  HireAdWorker,
  GetMoneyFromInvestor,
  UpgradeAnyUpgrades,
  ExecuteCarOrders,
  GetEventTokens,
  SpendEventTokens,
  GetSoft,
  UpgradeManager,
  MakeOffer,
  AutomateManager,
};

struct QuestData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/QuestData", "questStorage"};
  QuestType type{};
  int index = 0;  // the bench it is about; -1: any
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
