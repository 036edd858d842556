#pragma once
#include <string>
#include <vector>

#include "game/benches/BenchRewardStorage.h"

// A cooking place and the dish it makes. Prices and revenue stand as numbers, or else as texts like "1.5 c".
struct BenchData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/Bench_Info", "benchStorage"};
  bool isAutoBench = false;
  bool isOnlyCook = false;
  int name = 0;
  double installPrice = 0;
  std::string installPriceStr;
  double baseUpgradePrice = 0;
  std::string baseUpgradePriceStr;
  double baseRevenue = 0;
  std::string baseRevenueStr;
  float baseTTW = 0;  // seconds for a dish
  float animationTime = 0;
  std::string icon;
  std::string productionPrefab;
  std::vector<std::string> productionPrefabsList;
  // Each factor counts from the level beside it on.
  std::vector<int> lvlsPriceOverride;
  std::vector<double> coefficientsPriceOverride;
  std::vector<int> lvlsRevenueOverride;
  std::vector<double> coefficientsRevenueOverride;
  std::vector<double> x2Overrides;  // in place of the doublings
  int adOpenLevel = 0;
  int threeChestId = 0;
  int localManagerId = 0;
  int rewardPool = 0;
  FIELDS(id, isAutoBench, isOnlyCook, name, installPrice, installPriceStr, baseUpgradePrice,
         baseUpgradePriceStr, baseRevenue, baseRevenueStr, baseTTW, animationTime, icon, productionPrefab,
         productionPrefabsList, lvlsPriceOverride, coefficientsPriceOverride, lvlsRevenueOverride,
         coefficientsRevenueOverride, x2Overrides, adOpenLevel, threeChestId, localManagerId, rewardPool)

  void OnDeSerealized() override;
  const std::vector<const BenchRewardData*>& RewardPool() const { return rewards; }

 private:
  std::vector<const BenchRewardData*> rewards;
};

class BenchStorage : public BaseDataStorage<BenchData> {
 public:
  static BenchStorage& Get();
};
