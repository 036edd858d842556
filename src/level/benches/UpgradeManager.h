// What the player buys once for a whole level: tables, staff, speed and revenue. It answers the factors that
// benches and workers go by.
#pragma once
#include <map>
#include <vector>

#include "engine/base/Event.h"
#include "game/restaurants/LevelStorage.h"
#include "game/restaurants/UpgradeStorage.h"

enum class UpgradeBuyType { OnlyForSoft, SoftOrAd, SoftOrHard };

class UpgradeManager {
 public:
  static UpgradeManager& Get() { return Run::Get<UpgradeManager>(); }

  Event<int> OnUpgrade;  // its id; also for those that a save restores

  void Init(const LevelData& level);                                // once its restaurant is open
  void Upgrade(const UpgradeData& upgrade, bool fromSave = false);  // the caller has paid

  double GetTTWPowerOfBench(int benchId, bool isCook) const;  // the time for a dish is divided by it
  double GetRevenuePowerOfBench(int benchId) const;
  double GetSpeedPower() const { return factors.walking; }  // of cooks and waiters

  const std::vector<const UpgradeData*>& GetNotOpenedUpgrades() const { return notUpgraded; }  // by price
  int GetCountOfOpennedUpgrades() const { return int(upgraded.size()); }
  bool HasUpgrade(int id) const;
  bool CanUpgradeSomething() const;
  bool CanUpgradeMany(int count) const;  // each of the cheapest, not all together
  UpgradeBuyType GetUpgradeBuyType(const UpgradeData& upgrade) const;

 private:
  void Apply(const UpgradeData& upgrade, bool fromSave);

  struct Factors {
    std::map<int, double> benchSpeed, benchRevenue;  // by bench
    double revenue = 1, walking = 1;
    double cookPreparing = 1, waiterPreparing = 1;
  };
  Factors factors;
  std::vector<const UpgradeData*> all, notUpgraded, upgraded;
  int softOnly = 0, softAndAd = 0;  // so many of the cheapest, and of those that follow
};
