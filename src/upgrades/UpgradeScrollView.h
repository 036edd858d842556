#pragma once
#include "engine/ui/ListAdapter.h"
#include "upgrades/UpgradeRow.h"

struct UpgradeViewHolder : ViewsHolder {
  UpgradeRow* View = nullptr;
  Subscription click;
  void CollectViews() override { View = Root().Find<UpgradeRow>(); }
};

// The upgrades that can be bought, the cheapest first.
class UpgradeScrollView : public ListAdapter<UpgradeViewHolder> {
 public:
  Event<const UpgradeData&, UpgradeRow&> OnBuyClick;
  Event<> OnRemoved;

  void SetUpgrades(std::vector<const UpgradeData*> upgrades);
  const std::vector<const UpgradeData*>& Upgrades() const { return upgrades; }
  void Remove(int upgradeId);  // its row folds up
  void RecalculateAllUpgrades();

 private:
  void UpdateViewsHolder(UpgradeViewHolder& holder) override;

  std::vector<const UpgradeData*> upgrades;
};
