#pragma once
#include <string>

#include "game/prizes/ShopKitStorage.h"

// The guest who gives a present. Only the row with id 0 counts; times are seconds.
struct InvestorData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/InvestorData", "investorDataStorage"};
  int adWatchedCoolDown = 0;
  int adNotWatchedCoolDown = 0;
  int startCoolDown = 0;
  double minRevenue = 0;
  int rewardTime = 0;
  int afkTime = 0;
  int maxAdWatchCount = 0;
  KitElementType rewardType = KitElementType::Chest;
  std::string rewardIcon;
  int rewardCount = 0;
  int rewardId = 0;
  FIELDS(id, adWatchedCoolDown, adNotWatchedCoolDown, startCoolDown, minRevenue, rewardTime, afkTime,
         maxAdWatchCount, rewardType, rewardIcon, rewardCount, rewardId)
};

// All values are 0 while there is no row.
class InvestorDataStorage : public BaseDataStorage<InvestorData> {
 public:
  static InvestorDataStorage& Get();

  const InvestorData* GetInvestorData() const { return GetObjectByID(0); }
  double MinRevenue() const { return Value(&InvestorData::minRevenue); }
  double AfkTime() const { return Value(&InvestorData::afkTime); }
  int RewardTime() const { return Value(&InvestorData::rewardTime); }
  int MaxAdWatchCount() const { return Value(&InvestorData::maxAdWatchCount); }
  int StartCoolDown() const { return Value(&InvestorData::startCoolDown); }
  int GetCoolDown(bool adWatched) const {
    return Value(adWatched ? &InvestorData::adWatchedCoolDown : &InvestorData::adNotWatchedCoolDown);
  }

 private:
  template <class V>
  V Value(V InvestorData::* field) const {
    auto* row = GetInvestorData();
    return row ? row->*field : V();
  }
};
