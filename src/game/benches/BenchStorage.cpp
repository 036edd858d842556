#include "game/benches/BenchStorage.h"

#include "game/base/TableTexts.h"

namespace {

void TakePrice(double& price, const std::string& text) {
  if (price == 0 && !text.empty()) price = Utility::FromCurrency(text).value_or(0);
}

}  // namespace

BenchStorage& BenchStorage::Get() { return Run::Get<BenchStorage>(); }

void BenchData::OnDeSerealized() {
  rewards.clear();
  if (auto* pool = BenchRewardPoolStorage::Get().GetObjectByID(rewardPool)) {
    for (int id : pool->rewards) {
      if (auto* reward = BenchRewardStorage::Get().GetObjectByID(id)) rewards.push_back(reward);
    }
  }
  TakePrice(installPrice, installPriceStr);
  TakePrice(baseUpgradePrice, baseUpgradePriceStr);
  TakePrice(baseRevenue, baseRevenueStr);
}
