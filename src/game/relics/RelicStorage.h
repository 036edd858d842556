#pragma once
#include <map>
#include <string>

#include "game/base/BaseDataStorage.h"

enum class RelicType {
  TipsChance,
  HardBannerChance,
  AdsRevenueUpgrade,
  AFKRevenueUpgrade,
  TipsValue,
  AFKTimeUpgrade,
  ADSBoostTimeUpgrade,
  ClientsSpeedUpgrade,
  BannerRevenueUpgrade,
};

struct RelicData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/RelicInfo", "relicStorage"};
  RelicType type = RelicType::TipsChance;
  int name = 0;
  int description = 0;
  int fullDescription = 0;
  int sort = 0;
  std::string icon;
  double unlockPrice = 0;
  double upgradePrice = 0;
  double risingUpgradePrice = 0;
  int maxLvl = 0;
  double baseValue = 0;
  double addValue = 0;
  FIELDS(id, type, name, description, fullDescription, sort, icon, unlockPrice, upgradePrice,
         risingUpgradePrice, maxLvl, baseValue, addValue)
};

class RelicStorage : public BaseDataStorage<RelicData> {
 public:
  static RelicStorage& Get();

  const RelicData* GetRelicByType(RelicType type) const;

 private:
  void OnChanged() override;
  std::map<RelicType, const RelicData*> byType;
};
